type Entry = { id?: unknown } | string | null

const keyOf = (entry: Entry) => (Object(entry) as { id?: unknown }).id ?? JSON.stringify(entry)
const byKey = (list: readonly Entry[]) => new Map(list.map((entry) => [keyOf(entry), JSON.stringify(entry)]))

/**
 * A list that several people have worked on: `own` is what the user has made of `start`, and `now` what the others have.
 * Entries that the user hasn't touched are as the others have left them.
 */
export function mergedList<Item extends Entry>(
  start: readonly Item[] = [],
  own: readonly Item[] = [],
  now: readonly Item[] = [],
): Item[] {
  const [before, mine] = [byKey(start), byKey(own)]
  const latest = new Map(now.map((entry) => [keyOf(entry), entry]))
  const kept = own.flatMap((entry) => {
    const key = keyOf(entry)
    if (before.get(key) !== mine.get(key)) return [entry]
    return latest.get(key) ?? []
  })
  return [...kept, ...now.filter((entry) => !before.has(keyOf(entry)) && !mine.has(keyOf(entry)))]
}

/**
 * For the rows of a form that come without an id and only change, such as weekdays: their place tells them apart. Without
 * it, what a colleague has made of a row would stand beside what the user has.
 */
export const inPlace = <Row extends object>(rows: readonly Row[] = []) => rows.map((row, id) => ({ ...row, id }))
export const withoutPlace = <Row extends object>(rows: readonly (Row & { id?: unknown })[] = []) =>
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
