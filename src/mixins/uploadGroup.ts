import { type InjectionKey, inject, nextTick, onScopeDispose, provide, shallowReactive, watch } from 'vue'
import { type Page, tryUsePage } from '@/platform/shell'
import { hideLoading, showLoading, showToast } from '@/utils/helpers/common'

/** A control that sends photos or files as they are chosen */
interface Uploader {
  isRunning(): boolean
  hasFailed(): boolean
}

/** The uploads that one write depends on: those of a dialog, or else those of the page. */
function createGroup() {
  const uploaders = shallowReactive(new Set<Uploader>())
  const isRunning = () => [...uploaders].some((one) => one.isRunning())
  const hasFailed = () => [...uploaders].some((one) => one.hasFailed())

  return {
    join(uploader: Uploader): void {
      uploaders.add(uploader)
      onScopeDispose(() => uploaders.delete(uploader))
    },

    /** Something is on its way, or waits to be sent again. */
    isPending: () => isRunning() || hasFailed(),

    /** Waits for what is on its way. False when something has not arrived; the user has been told. */
    async haveArrived(): Promise<boolean> {
      if (isRunning()) {
        showLoading({ title: '上传中', mask: true })
        await new Promise((resolve) => watch(isRunning, resolve, { once: true }))
        // The controls hand what has arrived to their owners.
        await nextTick()
        hideLoading()
      }
      if (hasFailed()) showToast('有图片或文件上传失败，请重试或删除后再提交')
      return !hasFailed()
    },
  }
}

type UploadGroup = ReturnType<typeof createGroup>
const groupKey: InjectionKey<UploadGroup> = Symbol('uploads')
const groupsOfPages = new WeakMap<Page, UploadGroup>()

/** The group that the calling component stands in. */
export function uploadGroup(): UploadGroup {
  const page = tryUsePage()
  const ofPage = (page && groupsOfPages.get(page)) ?? createGroup()
  if (page) groupsOfPages.set(page, ofPage)
  return inject(groupKey, ofPage)
}

/** What is uploaded inside the calling component holds up its own write, and no other. */
export function ownUploadGroup(): UploadGroup {
  const group = createGroup()
  provide(groupKey, group)
  return group
}
