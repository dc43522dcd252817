import type { PagePath } from '@/config/pages'
import { open, type Page, replace } from '@/platform/shell'
import type {
  AnyOpening,
  EventName,
  EventPayload,
  HeardBy,
  PageOpenings,
  QueryOf,
  RepliesOf,
} from '@/platform/shell/opening'
import { jsonOf, tidy } from './holes'
import {
  defineNavigationEvents,
  generateAlternativeModeNavigationEventsToken,
  type NavigationEmit,
  type NavigationEventsDefinition,
  type NavigationListeners,
} from './navigationEvents'

/** A path that may be any page takes everything. */
type OpeningAt<Path> = PagePath extends Path
  ? AnyOpening
  : Path extends keyof PageOpenings
    ? PageOpenings[Path]
    : AnyOpening

type Sendable<Query> = {
  [Field in keyof Query]: Query[Field] | (string extends Query[Field] ? number : never) | null | undefined
}

/** Records travel as JSON text, missing values not at all. */
export type PageQuery<Path extends PagePath = PagePath> = Sendable<QueryOf<OpeningAt<Path>>>

/** The handlers of a page's replies. */
type PageEvents<Path extends PagePath = PagePath> = NavigationListeners<RepliesOf<OpeningAt<Path>>>

type Emit<Events> = {
  [Name in EventName<Events>]: undefined extends EventPayload<Events, Name>
    ? { name: Name; data?: EventPayload<Events, Name> }
    : { name: Name; data: EventPayload<Events, Name> | (() => EventPayload<Events, Name>) }
}[EventName<Events>]

/** What is sent to a page as soon as it is there. */
export type PageEmits<Path extends PagePath = PagePath> = Emit<HeardBy<OpeningAt<Path>>>[]

interface OpenOptions<Path extends PagePath = PagePath> extends Omit<NavigationEventsDefinition, 'events' | 'emits'> {
  events?: PageEvents<Path>
  emits?: PageEmits<Path>
  /** What the page is about, if what is sent changes by itself. By default it is about all of that. */
  subject?: string
  /** The page that asks, whenever it has waited for something since the tap. Once it is closed, nothing opens. */
  from?: Page
}

type FieldOf<Query> = Query extends unknown ? keyof Query : never

/** The compiler looks for surplus fields in literals only. This finds them in a variable too. */
type Exactly<Given, Query> = Given & { [Field in Exclude<keyof Given & string, FieldOf<Query>>]: never }

/** The query may be left out unless the page needs a field of it. */
type QueryAnd<Path extends PagePath, Given, More> =
  Record<never, never> extends PageQuery<Path>
    ? [query?: Exactly<Given, PageQuery<Path>>, more?: More]
    : [query: Exactly<Given, PageQuery<Path>>, more?: More]

export function pageAddress<Path extends PagePath, Given extends PageQuery<Path>>(
  path: Path,
  ...[query]: QueryAnd<NoInfer<Path>, Given, never>
): string {
  return addressOf(path, query)
}

function addressOf(path: PagePath, query: object = {}): string {
  const fields = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => {
      const text = typeof value === 'object' ? jsonOf(value) : String(value)
      return `${encodeURIComponent(name)}=${encodeURIComponent(text)}`
    })
  return `/${path}${fields.length > 0 ? '?' : ''}${fields.join('&')}`
}

/** Opens a page on top. Query, replies and what is sent are checked against the page's `Opening`. */
export function openPage<Path extends PagePath, Given extends PageQuery<Path>>(
  path: Path,
  ...[query, options]: QueryAnd<NoInfer<Path>, Given, OpenOptions<NoInfer<Path>>>
): void {
  openAddress(addressOf(path, query), options as OpenOptions | undefined)
}

/** Opens an address that the server sent. One that is no page of the app opens nothing. */
export function openAddress(url: string, options?: OpenOptions): void {
  const subject = () => subjectOf(url, options?.subject ?? options?.emits)
  if (!options?.from?.isClosed) open({ url, subject, ...defineNavigationEvents(options) })
}

const subjectOf = (address: string, sent: unknown) => address + (JSON.stringify(sent) ?? '')

/** Puts another page in the place of `page`, unless that has gone, and sends it events. They carry plain data only. */
export function replacePage<Path extends PagePath, Given extends PageQuery<Path>>(
  page: Page,
  path: Path,
  ...[query, emits]: QueryAnd<NoInfer<Path>, Given, PageEmits<NoInfer<Path>>>
): void {
  const address = addressOf(path, query)
  const token = generateAlternativeModeNavigationEventsToken()
  const url = `${address}${address.includes('?') ? '&' : '?'}${token}`
  const events = { emits: emits as NavigationEmit[] | undefined }
  const subject = () => subjectOf(address, events.emits)
  replace(page, { url, subject, ...defineNavigationEvents(events, { token }) })
}

/** The record that a page finds as JSON text in its query. */
export function recordFromQuery<Value extends object>(text = ''): Partial<Value> {
  try {
    return tidy(Object(JSON.parse(text)))
  } catch {
    return {}
  }
}
