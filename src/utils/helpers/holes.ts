// The server says "nothing" in many ways: it leaves a field out, or sends null, `{}`, or `[]` also in the place of a
// record. In the app all of them are undefined, and they go back to the server as they came.

type Identity = 'id' | 'str'
type Identified<Shape> = { [Name in keyof Shape as Extract<Name, Identity>]: Shape[Name] }

type Loosened<Shape> = Shape extends readonly unknown[]
  ? { [Index in keyof Shape]: Loosened<Shape[Index]> }
  : Shape extends object
    ? Identified<Shape> & { [Name in keyof Shape as Exclude<Name, Identity>]?: Loosened<Shape[Name]> }
    : Shape

/**
 * A record as it really comes: at any depth, any field but `id` and `str` may be missing. One that is declared so
 * stays itself, and keeps its name in the compiler's messages.
 */
export type Sparse<Shape> = Shape extends readonly unknown[]
  ? { [Index in keyof Shape]: Sparse<Shape[Index]> }
  : Loosened<Shape> extends Shape
    ? Shape
    : Identified<Shape> & { [Name in keyof Shape as Exclude<Name, Identity>]?: Sparse<Shape[Name]> }

type Fields = Record<string | symbol, unknown>

/**
 * Where a record keeps what goes back while the field of this name is undefined. Each has a place of its own, so that
 * spreads of several records add up. JSON and `Object.keys` don't see it.
 */
const emptyAs = (name: string) => Symbol.for(`empty ${name}`)

function isRecord(value: unknown): value is Fields {
  return value instanceof Object && Object.getPrototypeOf(value) === Object.prototype
}

/** A copy in which each field that holds nothing is undefined. The entries of lists keep their places. */
export function tidy<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(tidy) as Value
  if (!isRecord(value)) return value
  const record: Fields = { ...value }
  for (const name in value) {
    const field = value[name]
    // Most fields are texts and numbers, and an answer may have a hundred thousand.
    if (typeof field !== 'object') continue
    record[name] = tidy(field)
    if (!holdsNothing(record[name])) continue
    record[name] = undefined
    record[emptyAs(name)] = field
  }
  return record as Value
}

function holdsNothing(field: unknown): boolean {
  if (Array.isArray(field)) return field.length === 0
  if (!isRecord(field)) return field === null
  for (const name in field) if (field[name] !== undefined) return false
  return true
}

/** A copy with what the server had sent in each hole that has been neither filled nor taken out since. */
export function asItCame<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(asItCame) as Value
  if (!isRecord(value)) return value
  const fields = Object.entries(value).map(([name, field]) => [
    name,
    field === undefined ? value[emptyAs(name)] : asItCame(field),
  ])
  return Object.fromEntries(fields)
}

/** A record as text, which JSON alone would write without its holes. */
export const jsonOf = (value: unknown) => JSON.stringify(asItCame(value))

/** These fields of a record, which still knows its holes. Taken one by one (`type: bill.type`) they would be left out. */
export function partOf<Row extends object, Name extends keyof Row & string>(record: Row, ...names: Name[]) {
  const keys = names.flatMap((name) => [name, emptyAs(name)]).filter((key) => key in record)
  return Object.fromEntries(keys.map((key) => [key, (record as Fields)[key]])) as Pick<Row, Name>
}

/** A deep copy to edit. It still knows its holes, and what is emptied in it goes back as null. */
export function copyOf<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(copyOf) as Value
  if (!isRecord(value)) return value
  const record: Fields = { ...value }
  for (const name of Object.keys(value)) {
    record[name] = copyOf(value[name])
    if (value[name] !== undefined) record[emptyAs(name)] ??= null
  }
  return record as Value
}
