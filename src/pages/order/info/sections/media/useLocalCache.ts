/*
 * Keeps new photos or videos on the phone while they are sent, and lists what is stored there for
 * each item. `keepAndSend` stores the media, tries to send them and removes the stored copies once
 * the server has accepted or refused them. The lists are read again when the set of places or
 * `refreshMarkTimes` changes.
 */
import { shallowRef, watch } from 'vue'
import { type APIResult, isRefused } from '@/api/createAPI'
import {
  type Cached,
  type CacheParts,
  filesOf,
  getStorageDataWithCheck,
  isHaveNetWork,
  type Media,
  makeStorageKey,
  refreshMarkTimes,
  removeStorageData,
  saveFileAtLocal,
} from '@/features/orders/localCache'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { freeTempPath } from '@/platform/files'
import { hideLoading, showLoading, showToast } from '@/utils/helpers/common'

/** For what was just taken: milliseconds without progress, after which it stays on the phone. */
export const shortWait = { request: { timeout: 30_000 } }

/** What waits on the phone for the items of a section, and the way of a new photo or video. */
export function useLocalCache<Kind extends Media>(allParts: () => CacheParts[]) {
  const dialogs = usePageDialogs()
  const lists = shallowRef(new Map<string, Cached<Kind>[]>())

  // The keys are joined to one string, so a new array with the same places doesn't cause another
  // read.
  watch(
    [() => allParts().map(makeStorageKey).join(), refreshMarkTimes],
    async (_now, _before, onCleanup) => {
      let isLatest = true
      onCleanup(() => {
        isLatest = false
      })
      const read = async (parts: CacheParts) =>
        [makeStorageKey(parts), (await getStorageDataWithCheck<Kind>(parts)).cached] as const
      const found = await Promise.all(allParts().map(read))
      // A slower, earlier read must not overwrite the lists of a later one.
      if (isLatest) lists.value = new Map(found)
    },
    { immediate: true },
  )

  async function keep(parts: CacheParts, chosen: Kind[]) {
    const kept: Kind[] = []
    const unkept: Kind[] = []
    showLoading({ title: '加载中', mask: true })
    for (const media of chosen) {
      const entry = await saveFileAtLocal(parts, media)
      if (entry) kept.push(entry)
      else unkept.push(media)
    }
    hideLoading()
    if (unkept.length > 0) showToast('操作失败')
    return { kept, unkept }
  }

  /** Keeps, sends, and only then forgets. It goes on when the page has closed. */
  async function keepAndSend(parts: CacheParts, chosen: Kind[], send: (media: Kind[]) => Promise<APIResult<unknown>>) {
    // A refusal counts as an end too: sending the same again would not help, so the copy goes as
    // well.
    const isSettled = (result: APIResult<unknown>) => result.status.success || isRefused(result)
    const { kept, unkept } = await keep(parts, chosen)
    // Media that could not be stored are sent even when the phone seems offline, as this is their
    // only chance.
    const isWorthTrying = unkept.length > 0 || (await isHaveNetWork())

    if (isWorthTrying && isSettled(await send(chosen))) await removeStorageData(parts, kept)
    else if (unkept.length > 0) {
      const question = '手机存储空间不足，拍摄的内容未能保存，也未能上传，取消后将丢失。是否重新上传？'
      let isOpen = true
      while (isOpen && (await dialogs.confirm({ title: question, disableCloseOnClickOverlay: true })).status.confirm) {
        // Only what has no copy is sent again. If two of three were stored, the loop is about the
        // third, and the two stay on the phone.
        isOpen = !isSettled(await send(unkept))
      }
    }
    // Comes last because every attempt above, repeated ones included, still works with the chosen
    // media.
    chosen.flatMap(filesOf).forEach(freeTempPath)
  }

  return { cachedAt: (parts: CacheParts) => lists.value.get(makeStorageKey(parts)) ?? [], keepAndSend }
}
