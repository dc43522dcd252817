import { getValue, type Source } from '../helpers/value'
import type { ColorClass, Tag } from './colors'

/** The usual value: the server's id, the Chinese label and, where a tag shows it, a colour class. */
export interface EnumRecord extends Tag {
  id: string
}

export const EnumKeys = '____EnumKeysGetter'
export const EnumValues = '____EnumValuesGetter'

/** Any value, as long as its `class` names a colour that there is. A list is left to be checked as a pair. */
type Coloured = string | number | boolean | null | (object & { class?: ColorClass; concat?: never })

type ListEntry = Coloured | readonly [name: string, value: Coloured | readonly unknown[]]

type NameOf<Entry, Position> = Entry extends string
  ? Entry
  : Entry extends readonly [infer Name extends string, unknown]
    ? Name
    : Entry extends { key: infer Name extends string }
      ? Name
      : Position

type ValueOf<Entry> = Entry extends string
  ? Entry
  : Entry extends readonly [string, infer Value]
    ? Complete<Value>
    : Entry extends { value: infer Value }
      ? Complete<Value>
      : Complete<Entry>

/** Lets every record be asked for its class, also those without one. */
type Complete<Value> = Value extends EnumRecord ? Value & EnumRecord : Value

type Positions<Entries> = Extract<keyof Entries, `${number}`>

export type Enumeration<Entries extends readonly unknown[]> = {
  readonly [Position in Positions<Entries> as NameOf<Entries[Position], Position>]: ValueOf<Entries[Position]>
} & {
  readonly [EnumKeys]: readonly {
    [Position in Positions<Entries>]: NameOf<Entries[Position], Position>
  }[Positions<Entries>][]
  readonly [EnumValues]: readonly ValueOf<Entries[number]>[]
}

/**
 * Makes a fixed table from a list of names, of pairs [name, value] or of records. A record may give its own `key` and
 * `value`; otherwise its name is its position. `X[EnumKeys]` and `X[EnumValues]` keep the order of the list.
 * A table that nobody reads is left out of the build.
 */
export function EnumMaker<const Entries extends readonly ListEntry[] = []>(entries?: Entries): Enumeration<Entries>
/* @__NO_SIDE_EFFECTS__ */
export function EnumMaker(entries: readonly unknown[] = []) {
  if (!Array.isArray(entries)) throw new Error('Constants: Illegal enum config.')

  const members = entries.map(toMember)
  const enumeration = Object.assign(Object.create(null), Object.fromEntries(members))
  Object.defineProperty(enumeration, EnumKeys, { value: Object.freeze(members.map(([name]) => name)) })
  Object.defineProperty(enumeration, EnumValues, { value: Object.freeze(members.map(([, value]) => value)) })
  return Object.freeze(enumeration)
}

function toMember(entry: unknown, position: number): [name: string, value: unknown] {
  if (typeof entry === 'string') return [entry, entry]
  if (Array.isArray(entry) && entry.length === 2) return [entry[0], entry[1]]
  const { key = position, value = entry } = Object(entry)
  return [String(key), value]
}

interface Listed<Value> {
  readonly [EnumValues]: readonly Value[]
}

/** The values of an enumeration under what is found in each of them. Nothing when there is no enumeration. */
export function getEnumMappedBy<Value>(enumeration: Listed<Value>, source?: Source<Value>): Record<string, Value>
export function getEnumMappedBy<Value>(
  enumeration: Listed<Value> | undefined,
  source?: Source<Value>,
): Record<string, Value> | undefined
export function getEnumMappedBy<Value>(enumeration: Listed<Value> | undefined, source: Source<Value> = 'id') {
  return (
    enumeration?.[EnumValues] &&
    Object.fromEntries(enumeration[EnumValues].map((value) => [getValue(value, source), value]))
  )
}

/** The table's own value for an id of the server, which may come as a number. Nothing for an id that it lacks. */
export function getEnumById<Value extends { id: string }>(
  enumeration: Listed<Value>,
  id: string | number | null | undefined,
): Value | undefined {
  return enumeration[EnumValues].find((value) => value.id === String(id))
}

/** The server's own word for a status, in the colour that the table has for its id. */
export function colouredBy(
  enumeration: Listed<EnumRecord>,
  status: { id?: string; str?: string } | null | undefined,
): Tag | undefined {
  return status?.str ? { str: status.str, class: getEnumById(enumeration, status.id)?.class } : undefined
}
