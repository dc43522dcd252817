import { ref, shallowReactive, shallowRef, watch } from 'vue'
import { type APIResult, asFileParts, type CallOptions, createAPI, isRefused, isUnanswered } from '@/api/createAPI'
import {
  type Cached,
  type CacheParts,
  filesOf,
  getStorageDataWithCheck,
  isHaveNetWork,
  type Media,
  makeStorageKey,
  openEntry,
  pathOf,
  refreshMarkTimes,
  removeStorageData,
  saveFileAtLocal,
} from '@/features/orders/localCache'
import { uploadGroup } from '@/mixins/uploadGroup'
import { type PictureOptions, pickImages } from '@/platform/camera'
import { freeTempPath } from '@/platform/files'
import type { TransferConfig } from '@/platform/http'
import { tryUsePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { ignorePromiseReject, showLoading, showToast } from '@/utils/helpers/common'
import { perSignIn } from '@/utils/helpers/perSignIn'

/** A photo or video that the server doesn't have yet */
export interface Waiting<Kind extends Media> extends Cached<Kind> {
  parts: CacheParts
  /** False when the phone had no room for it: `entry` is then the medium itself. */
  isKept: boolean
  /** Of one that is on its way or waits for its turn: the part that has gone through */
  progress?: number
}

interface OutboxOptions<Kind extends Media> {
  /** The places whose photos or videos the owner shows */
  parts(): CacheParts[]
  /**
   * Sends one, and takes in the answer, unless it was dropped on its way. One for which nothing is answered stays on the
   * phone.
   */
  send(
    parts: CacheParts,
    files: CallOptions,
    media: Kind,
    isDropped: () => boolean,
  ): Promise<APIResult<unknown> | undefined>
  /** The server refuses what it has already, as when an earlier answer was lost. */
  isKnown?(result: APIResult<unknown>): boolean
  /** Nobody could add it later: the order doesn't end, nor a form save, without it. */
  isDue?: boolean
  /** Shows the user a place from which something could not be sent. */
  reveal?(parts: CacheParts): void
}

/** Milliseconds without progress, after which it stays on the phone. Photos that the user sends again have longer. */
const shortWait = { timeout: 30_000 }

// These outlive the pages, so that nothing is ever sent twice at a time.
const underway = shallowReactive(new Map<string, number>())
const forgotten = shallowReactive(new Set<string>())
/** What the phone had no room for lasts as long as the app runs. */
const unkept = shallowReactive(new Map<string, Media[]>())

/** What a colleague has left on its way may take minutes, only to be refused. */
const queueOfUser = perSignIn(() => ({
  lastTurn: Promise.resolve() as Promise<unknown>,
  /** The calls that got no answer */
  silences: [] as APIResult<unknown>[],
}))

/** One after the other. What waits behind a call that gets no answer ends like it: it would only wait longer. */
function inTurn(send: () => Promise<APIResult<unknown> | undefined>) {
  const own = queueOfUser()
  const { length: silencesBefore } = own.silences
  const turn = own.lastTurn.then(async () => {
    if (own.silences.length > silencesBefore) return own.silences[silencesBefore]
    const result = await ignorePromiseReject(send())
    if (result && !result.status.success && !isRefused(result)) own.silences.push(result)
    return result
  })
  own.lastTurn = turn
  return turn
}

/**
 * The way of an order's photos or videos: kept on the phone, sent while the work goes on, and only then forgotten. Those
 * that don't get through are there again after a restart. So are refused ones: the user may be looking into the camera
 * when the refusal comes, and decides later whether to delete them.
 */
export function useOutbox<Kind extends Media>(options: OutboxOptions<Kind>) {
  const { parts: allParts, send, isKnown, isDue = false, reveal } = options
  const staff = useStaffStore()
  const page = tryUsePage()
  const lists = shallowRef<Map<string, Cached<Kind>[]>>()

  async function read(parts: CacheParts) {
    const { cached, vanished } = await getStorageDataWithCheck<Kind>(parts)
    if (vanished.length > 0) void removeStorageData(parts, vanished)
    return [makeStorageKey(parts), cached] as const
  }

  let latestLoad = 0
  async function load(): Promise<void> {
    latestLoad += 1
    const own = latestLoad
    const found = await Promise.all(allParts().map(read))
    if (own === latestLoad) lists.value = new Map(found)
  }
  watch([() => allParts().map(makeStorageKey).join(), refreshMarkTimes], load, { immediate: true })

  function at(parts: CacheParts): Waiting<Kind>[] {
    const key = makeStorageKey(parts)
    const kept = lists.value?.get(key)?.map((one) => ({ ...one, isKept: true })) ?? []
    const others = unkept.get(key)?.map((media) => ({ entry: media, source: media, isKept: false })) ?? []
    return [...kept, ...(others as typeof kept)]
      .filter(({ entry }) => !forgotten.has(pathOf(entry)))
      .map((one) => ({ ...one, parts, progress: underway.get(pathOf(one.entry)) }))
  }

  async function drop({ parts, entry, isKept }: Waiting<Kind>): Promise<void> {
    forgotten.add(pathOf(entry))
    if (isKept) return removeStorageData(parts, [entry])
    const key = makeStorageKey(parts)
    unkept.set(key, unkept.get(key)?.filter((media) => media !== entry) ?? [])
    filesOf(entry).forEach(freeTempPath)
  }

  /** Answers nothing when it didn't leave the phone, or is on its way already. */
  async function sendOne(one: Waiting<Kind>, request: TransferConfig['request'] = shortWait) {
    const path = pathOf(one.entry)
    const isDropped = () => forgotten.has(path)
    if (underway.has(path)) return undefined
    underway.set(path, 0)
    const onProgress = (ratio: number) => underway.set(path, ratio)
    const result = await inTurn(async () => {
      const media = one.isKept ? await openEntry(one.entry) : one.entry
      // A colleague may have signed in while it waited for its turn.
      if (!media || isDropped() || staff.info?.id !== one.parts.staffId) return undefined
      const how = [{ request, onProgress }, createAPI.autoConfig.muted] as const
      return send(one.parts, [asFileParts(filesOf(media)), ...how], media, isDropped)
    })
    if (result?.status.success || (result && isKnown?.(result))) await drop(one)
    if (result && isRefused(result) && !result.status.forbidden) showToast(result.response.msg || '操作失败')
    underway.delete(path)
    return result
  }

  /** By a tap of the user, who else would see the mark fall back without a word. */
  async function sendAll(waiting: Waiting<Kind>[]): Promise<void> {
    const results = await Promise.all(waiting.map((one) => sendOne(one, {})))
    const isUnheard = results.some((result) => result && isUnanswered(result))
    if (isUnheard && page?.isInSight !== false) showToast('操作失败')
  }

  const adding = ref(0)

  /** The user waits only until they are safe on the phone. */
  async function add(parts: CacheParts, chosen: Kind[]): Promise<void> {
    const added: Waiting<Kind>[] = []
    adding.value += 1
    const hideLoading = showLoading({ title: '加载中', mask: true })
    for (const media of chosen) {
      const entry = await saveFileAtLocal(parts, media)
      if (entry) filesOf(media).forEach(freeTempPath)
      else unkept.set(makeStorageKey(parts), [...(unkept.get(makeStorageKey(parts)) ?? []), media])
      added.push({ parts, entry: entry ?? media, source: media, isKept: Boolean(entry) })
    }
    await load()
    hideLoading()
    const hasRoom = added.every(({ isKept }) => isKept)
    if (!hasRoom) showToast('手机存储空间不足，拍摄的内容未能保存到手机，上传前请不要关闭应用')
    const isWorthTrying = isDue || !hasRoom || (await isHaveNetWork())
    if (isWorthTrying) await Promise.all(added.map((one) => sendOne(one)))
    adding.value -= 1
  }

  /** The order doesn't end while photos are made smaller. Who leaves meanwhile loses nothing, and isn't warned. */
  async function choose(parts: CacheParts, options?: PictureOptions): Promise<void> {
    adding.value += 1
    const picked = await ignorePromiseReject(pickImages({ ...options, restoreTo: parts }))
    if (picked) await add(parts, picked.tempFilePaths as Kind[])
    adding.value -= 1
  }

  const all = () => allParts().flatMap(at)
  const late = () => all().filter(({ isKept, progress }) => progress === undefined && (isDue || !isKept))
  uploadGroup().join({
    isRunning: () =>
      adding.value > 0 || (isDue && !lists.value) || all().some(({ progress }) => progress !== undefined),
    hasFailed: () => late().length > 0,
    isAtRisk: () => all().some(({ isKept }) => !isKept),
    sendAgain: () => late().forEach((one) => void sendOne(one)),
    reveal: () => reveal?.(late()[0]!.parts),
  })

  /** For an `ImageList` of those that have arrived. New ones go to the first place. */
  function listOf(allParts: [CacheParts, ...CacheParts[]], chooseOptions?: PictureOptions) {
    const waiting = allParts.flatMap(at)
    return {
      uploadOptions: { chooseOptions: { ...chooseOptions, restoreTo: allParts[0] }, api: null },
      underway: waiting.map((one) => ({
        path: pathOf(one.source),
        progress: one.progress ?? 0,
        hasFailed: one.progress === undefined,
        retry: () => sendAll(waiting),
        drop: () => drop(one),
      })),
      onSelect: (paths: string[]) => add(allParts[0], paths as Kind[]),
    }
  }

  return { at, add, choose, sendOne, sendAll, drop, listOf }
}
