import { isEmptyInput } from './common'

type Entry = { id?: unknown; url?: unknown } | string | null
type Take = (stored: Entry, row: Entry) => Entry

const idOf = (entry: unknown) => (Object(entry) as { id?: unknown }).id

/** A file is known by where it lies: it may have another name by now, or have got its id. */
const keyOf = (entry: Entry) => (Object(entry) as { url?: unknown }).url || (idOf(entry) ?? JSON.stringify(entry))

/** Equal entries are told apart by their order. */
function byKey<Item extends Entry>(list: readonly Item[]): Map<string, Item> {
  const times = new Map<unknown, number>()
  return new Map(
    list.map((entry) => {
      const key = keyOf(entry)
      times.set(key, (times.get(key) ?? 0) + 1)
      return [`${key} ${times.get(key)}`, entry]
    }),
  )
}

const isRecord = (entry: unknown): entry is object => entry instanceof Object

export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** Whether a stored row may be the one that was sent. The server may have completed it, or left fields out. */
function isAlike(stored: unknown, sent: unknown): boolean {
  if (isEmptyInput(stored) || isEmptyInput(sent)) return true
  const [storedId, sentId] = [idOf(stored), idOf(sent)]
  if (storedId !== undefined && sentId !== undefined) return String(storedId) === String(sentId)
  if (Array.isArray(sent) && sent.length !== (stored as unknown[]).length) return false
  if (isRecord(sent)) return Object.entries(sent).every(([name, field]) => isAlike(Object(stored)[name], field))
  const isSwitch = [stored, sent].some((field) => typeof field === 'boolean')
  return isSwitch ? Boolean(stored) === Boolean(sent) : String(stored) === String(sent)
}

/**
 * What was sent without an answer may have arrived. The rows that are new since `start` then stand there as the server has
 * written them, mostly with an id: else they would pass for work of others. For a list, or a record with lists.
 */
export function asStored<Data>(start: Data, sent: Data, now: Data, take: Take = (stored) => stored): Data {
  if (Array.isArray(sent)) return storedRows((start ?? []) as Entry[], sent, (now ?? []) as Entry[], take) as Data
  if (!isRecord(sent)) return sent
  const fields = Object.entries(sent).map(([name, field]) => {
    const [before, latest] = [start, now].map((data): unknown => data[name as keyof Data])
    return [name, Array.isArray(field) ? asStored(before, field, latest, take) : field]
  })
  return { ...sent, ...Object.fromEntries(fields) }
}

/** The same for what the user may have changed since. Without their ids the rows would be made anew, and lose their links. */
export const withStoredIds = <Data>(start: Data, own: Data, now: Data): Data =>
  asStored(start, own, now, (stored, row) => ({ ...(row as object), id: idOf(stored) }))

function storedRows(start: Entry[], sent: Entry[], now: Entry[], take: Take): Entry[] {
  const [before, rows, latest] = [byKey(start), byKey(sent), byKey(now)]
  const others = [...latest].filter(([key]) => !rows.has(key)).map(([, entry]) => entry)
  return [...rows].map(([key, row]) => {
    const isNew = isRecord(row) && idOf(row) === undefined && !before.has(key) && !latest.has(key)
    const place = isNew ? others.findIndex((entry) => isAlike(entry, row)) : -1
    return place < 0 ? row : take(others.splice(place, 1)[0]!, row)
  })
}

/**
 * A list that several people have worked on: `own` is what the user has made of `start`, and `now` what the others have.
 * What the user hasn't touched, an entry or all of them, is as the others have left it, and what they have taken out stays
 * out: a pick list makes all its entries anew, so that none of them looks untouched.
 */
export function mergedList<Item extends Entry>(
  start: readonly Item[] = [],
  own: readonly Item[] = [],
  now: readonly Item[] = [],
): Item[] {
  if (isSame(start, own)) return [...now]
  const [before, mine, latest] = [byKey(start), byKey(own), byKey(now)]
  const kept = [...mine]
    .filter(([key]) => latest.has(key) || !before.has(key))
    .map(([key, entry]) => (isSame(before.get(key), entry) ? (latest.get(key) as Item) : entry))
  const added = [...latest].filter(([key]) => !before.has(key) && !mine.has(key))
  return [...kept, ...added.map(([, entry]) => entry)]
}

/**
 * For the rows of a form that come without an id and only change, such as weekdays: their place tells them apart. Without
 * it, what a colleague has made of a row would stand beside what the user has.
 */
export const inPlace = <Row extends object>(rows: readonly Row[] = []) => rows.map((row, id) => ({ ...row, id }))
export const withoutId = <Row extends object>(rows: readonly (Row & { id?: unknown })[] = []) =>
  rows.map(({ id, ...row }) => row as unknown as Row)

/** Lists that hang on a single field, by their names: the contacts of a customer are no use to another one. */
export type ListOwners<Data> = { [List in keyof Data]?: keyof Data }

/**
 * The same for each list of a record. All other fields are the user's, and so is a list whose owner is another by now.
 */
export function withMergedLists<Data extends object>(
  start: Data,
  own: Data,
  now: Data,
  owners: ListOwners<Data> = {},
): Data {
  const listsOf = (data: Data) => Object.entries(data).filter(([, field]) => Array.isArray(field))
  const names = new Set([start, own, now].flatMap((data) => listsOf(data).map(([name]) => name as keyof Data)))
  const merged = { ...own }
  for (const name of names) {
    const owner = owners[name]
    if (owner && new Set([start, own, now].map((data) => keyOf(data[owner] as Entry))).size > 1) continue
    // One that was emptied may be null.
    const [before, mine, latest] = [start, own, now].map((data) => (data[name] ?? []) as Entry[])
    const list = mergedList(before, mine, latest)
    // An empty list and none are told apart by what the form holds.
    if (list.length > 0 || own[name]) merged[name] = list as Data[keyof Data]
  }
  return merged
}

/**
 * For a dialog, which opens on what the page had loaded perhaps hours ago: lists are merged, and each other field that the
 * user hasn't touched is as the others have left it.
 */
export function withOwnChanges<Data extends object>(start: Data, own: Data, now: Data): Data {
  // The server leaves empty fields out: a colleague may have filled one since.
  const names = Object.keys({ ...now, ...own }) as (keyof Data)[]
  const untouched = names.filter((name) => !Array.isArray(own[name]) && isSame(start[name], own[name]))
  const theirs = Object.fromEntries(untouched.map((name) => [name, now[name]]))
  return { ...withMergedLists(start, own, now), ...theirs }
}
