import { type InjectionKey, inject, nextTick, onScopeDispose, provide, shallowReactive, watch } from 'vue'
import { isChoiceAwaited } from '@/platform/awaitedChoice'
import { type Page, tryUsePage } from '@/platform/shell'
import { showLoading, showToast } from '@/utils/helpers/common'

/** A control that sends photos or files as they are chosen */
interface Uploader {
  isRunning(): boolean
  hasFailed(): boolean
  /** Leaving would lose something, as it does by default as long as not all has arrived. */
  isAtRisk?(): boolean
  /** Tries once more what has failed, before the user is told. */
  sendAgain?(): void
  /** Brings what has failed into sight. */
  reveal?(): void
}

/** The uploads that one write depends on: those of a dialog, or else those of the page. */
function createGroup() {
  const uploaders = shallowReactive(new Set<Uploader>())
  const isRunning = () => [...uploaders].some((one) => one.isRunning())
  /** What is still being chosen belongs to what the user writes on just now. */
  const isOnItsWay = () => isChoiceAwaited() || isRunning()
  let isAwaited = false

  return {
    join(uploader: Uploader): void {
      uploaders.add(uploader)
      onScopeDispose(() => uploaders.delete(uploader))
    },

    /** Leaving would lose something that is on its way, or waits to be sent again. */
    isAtRisk: () => [...uploaders].some((one) => (one.isAtRisk ? one.isAtRisk() : one.isRunning() || one.hasFailed())),

    /** A write waits for them, with a mask of its own that the user may have left. */
    isAwaited: () => isAwaited,

    /** Waits for what is on its way. False when something has not arrived; the user has been told. */
    async haveArrived(): Promise<boolean> {
      for (const one of uploaders) one.sendAgain?.()
      if (isOnItsWay()) {
        const hideLoading = showLoading({ title: '上传中', mask: true })
        isAwaited = true
        while (isOnItsWay()) {
          await new Promise((resolve) => watch(isOnItsWay, resolve, { once: true }))
          // The controls hand what has arrived to their owners, and send what has been made smaller.
          await nextTick()
        }
        isAwaited = false
        hideLoading()
      }
      const failed = [...uploaders].find((one) => one.hasFailed())
      if (failed) showToast('有图片或文件上传失败，请重试或删除后再提交')
      failed?.reveal?.()
      return !failed
    },
  }
}

export type UploadGroup = ReturnType<typeof createGroup>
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
