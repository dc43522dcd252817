/**
 * What a page declares in its own file, as `export type Opening = { query: { id: string }; replies: 'deleted' }`.
 * An event is a name, or `{ name: Payload }`; several are joined by `|`.
 */
export interface PageOpening {
  /** As the opener gives it */
  query?: object
  /** What the page tells its opener */
  replies?: string | object
  /** What the opener may send to the page */
  hears?: string | object
}

/** The declarations of the pages that are built, by path. `npm run types` collects them. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by src/openings.d.ts
export interface PageOpenings {}

/** What holds where the page isn't known. */
export interface AnyOpening {
  query: Record<string, string | number | boolean | object>
  replies: Record<string, Unchecked>
  hears: Record<string, Unchecked>
}

// biome-ignore lint/suspicious/noExplicitAny: whoever listens names the type that they expect
type Unchecked = any

export type QueryOf<Opening> = Opening extends { query: infer Query } ? Query : Record<never, never>
export type RepliesOf<Opening> = Opening extends { replies: infer Events } ? Events : never
export type HeardBy<Opening> = Opening extends { hears: infer Events } ? Events : never

export type EventName<Events> = Events extends string ? Events : keyof Events & string
export type EventPayload<Events, Name> = Events extends string
  ? Name extends Events
    ? undefined
    : never
  : Events[Name & keyof Events]

/** A query as it arrives: all is text, and an address from outside may lack any field. */
export type QueryTexts<Query> = {
  readonly [Field in keyof Query]?: NonNullable<Query[Field]> extends string ? Query[Field] : string
}

export type Reply<Events> = <Name extends EventName<Events>>(
  name: Name,
  ...payload: undefined extends EventPayload<Events, Name>
    ? [payload?: EventPayload<Events, Name>]
    : [payload: EventPayload<Events, Name>]
) => void
