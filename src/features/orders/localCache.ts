// Photos and videos of orders that are on the phone and not yet on the server. For each order and place in it the storage
// holds a list that names their files.
import { computed, ref } from 'vue'
import type { PhotoSide } from '@/api/order/records'
import { keptFiles } from '@/platform/keptFiles'
import { network } from '@/platform/network'
import { getStorage, removeStorage, setStorage, storageKeys } from '@/platform/storage'
import { useStaffStore } from '@/stores/staff'
import { ignorePromiseReject } from '@/utils/helpers/common'

/** Free lists stand for no item. The item of a proof is the time of its position. */
type FreeList = 'gd' | 'xc'
type Noted = 'defect' | 'rectification' | 'proof'

/** The order, its item, and what it is there: a side of the site photos, a video, or one of the lists */
export interface CacheParts {
  mainId: string
  itemId: string
  typeId: PhotoSide | 'videos' | FreeList | Noted
  /** Whose it is: phones change hands. */
  staffId: string
}

export interface VideoRecord {
  video: string
  /** The cover, or the empty text */
  image: string
  duration: string
  size?: number
  configVideoId: string
}

/** A photo is its path. */
export type Media = string | VideoRecord

/** `entry` is what the list holds. `source` is the same with paths that can be shown and sent. */
export interface Cached<Kind extends Media> {
  entry: Kind
  source: Kind
}

/** The lists mark the orders of which site photos or videos wait. */
const markedPrefix = 'image_order_xc'
const otherPrefix = 'image_order_list'
const markedTypes = ['before', 'after', 'videos']
const noNetwork = ['2g', 'ethernet', 'unknown', 'none']

/** Rises with each change of any list. */
export const refreshMarkTimes = ref(0)

export async function isHaveNetWork(): Promise<boolean> {
  const type = await ignorePromiseReject(network.type())
  return !noNetwork.includes(type?.trim().toLowerCase() ?? '')
}

export const makeStorageKey = (parts: CacheParts) => `${unownedKey(parts)}-${parts.staffId}`

/** Until version 1.2.5 no owner was named. All users of the phone see what was kept then, for it is one of theirs. */
function unownedKey({ mainId, itemId, typeId }: CacheParts): string {
  return [markedTypes.includes(typeId) ? markedPrefix : otherPrefix, mainId, itemId, typeId].join('_')
}

const keysOf = (parts: CacheParts) => [makeStorageKey(parts), unownedKey(parts)]

/** Where something of this user waits for the lists of the order */
export function listedParts(mainId: string, staffId: string): CacheParts[] {
  const start = `${otherPrefix}_${mainId}_`
  const end = `-${staffId}`
  return storageKeys()
    .filter((key) => key.startsWith(start) && key.endsWith(end))
    .map((key) => {
      const [itemId, typeId] = key.slice(start.length, -end.length).split('_') as [string, CacheParts['typeId']]
      return { mainId, itemId, typeId, staffId }
    })
}

export const pathOf = (media: Media) => (typeof media === 'string' ? media : media.video)
export const filesOf = (media: Media) =>
  typeof media === 'string' ? [media] : [media.video, media.image].filter(Boolean)

function readList<Kind extends Media>(key: string): Kind[] {
  const list = getStorage(key)
  return Array.isArray(list) ? list.filter(Boolean) : []
}

function writeList(key: string, list: Media[]): void {
  if (list.length > 0) setStorage(key, list)
  else removeStorage(key)
  refreshMarkTimes.value += 1
}

/** The same photo or video with other paths. A video does without a cover that has none. */
async function withPaths<Kind extends Media>(
  media: Kind,
  convert: (path: string) => Promise<string | undefined>,
): Promise<Kind | undefined> {
  const path = await convert(pathOf(media))
  if (!path || typeof media === 'string') return path as Kind | undefined
  const image = media.image && (await ignorePromiseReject(convert(media.image)))
  return Object.assign({}, media, { video: path, image: image ?? '' })
}

/** Copies a chosen photo or video, then lists it. Answers its entry, or nothing when the phone has no room. */
export async function saveFileAtLocal<Kind extends Media>(parts: CacheParts, chosen: Kind): Promise<Kind | undefined> {
  const entry = await ignorePromiseReject(withPaths(chosen, keptFiles.keep))
  if (!entry) return undefined
  try {
    const key = makeStorageKey(parts)
    writeList(key, [...readList(key), entry])
    return entry
  } catch {
    await removeFiles([entry])
    return undefined
  }
}

/** The same with paths that can be shown and sent. None when the file is gone. */
export const openEntry = <Kind extends Media>(entry: Kind) => withPaths(entry, keptFiles.open)

/** What is listed and still there, and the entries whose files are gone. One that can't be read just now is neither. */
export async function getStorageDataWithCheck<Kind extends Media>(parts: CacheParts) {
  const read = async (entry: Kind) => ({ entry, source: await openEntry(entry) })
  const listed = keysOf(parts).flatMap(readList<Kind>)
  const results = await Promise.all(listed.map((entry) => ignorePromiseReject(read(entry))))
  const cached: Cached<Kind>[] = []
  const vanished: Kind[] = []
  for (const result of results) {
    if (result?.source) cached.push({ entry: result.entry, source: result.source })
    else if (result) vanished.push(result.entry)
  }
  return { cached, vanished }
}

/** Forgets exactly these: others may have been kept since the list was read. */
export async function removeStorageData(parts: CacheParts, entries: Media[]): Promise<void> {
  const paths = entries.map(pathOf)
  for (const key of keysOf(parts)) {
    const list = readList(key)
    const rest = list.filter((entry) => !paths.includes(pathOf(entry)))
    try {
      if (rest.length < list.length) writeList(key, rest)
    } catch {
      // Without their files they count as gone.
    }
  }
  await removeFiles(entries)
}

/** Forgets all that the user has kept at these places. */
export async function emptyPlaces(places: CacheParts[]): Promise<void> {
  await Promise.all(places.map((parts) => removeStorageData(parts, readList(makeStorageKey(parts)))))
}

async function removeFiles(entries: Media[]): Promise<void> {
  await Promise.all(entries.flatMap(filesOf).map((path) => ignorePromiseReject(keptFiles.remove(path))))
}

const localCacheIndex = computed(() => {
  void refreshMarkTimes.value
  const own = `-${useStaffStore().info?.id}`
  const keys = storageKeys().filter((key) => key.startsWith(markedPrefix))
  return new Set(keys.filter((key) => key.endsWith(own) || !key.includes('-')).map((key) => key.split('_')[3]))
})

/** Whether the user's photos or videos of this order wait on the phone. Reactive: a row that asks follows by itself. */
export function isExistLocalImage(orderId?: string): boolean {
  return Boolean(orderId) && localCacheIndex.value.has(orderId)
}
