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

/** Where a record keeps what stood in its holes. A spread copies it; JSON and `Object.keys` don't see it. */
const holes = Symbol('holes')

type Fields = Record<string, unknown> & { [holes]?: Record<string, unknown> }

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
    record[holes] = { ...record[holes], [name]: field }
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
    field === undefined ? value[holes]?.[name] : asItCame(field),
  ])
  return Object.fromEntries(fields)
}

/** A deep copy that, unlike one made by way of JSON, still knows its holes. */
export function copyOf<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(copyOf) as Value
  if (!isRecord(value)) return value
  const record: Fields = { ...value }
  for (const name of Object.keys(record)) record[name] = copyOf(record[name])
  return record as Value
}
