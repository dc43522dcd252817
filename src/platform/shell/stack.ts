import { markRaw, reactive, ref, shallowReactive, shallowRef, watch } from 'vue'
import { isPagePath, type PagePath, pageTitles } from '@/config/pages'
import { type ChannelEnd, createChannel, type EventChannel } from './channel'
import type { AnyOpening, QueryOf, QueryTexts, RepliesOf, Reply } from './opening'

export interface Page {
  readonly id: string
  readonly route: PagePath
  readonly query: QueryTexts<AnyOpening['query']>
  /** Leads to the page that opened this one. */
  readonly channel: EventChannel
  /** True from the moment it is closed or replaced. What was waiting for an answer asks this before it goes on. */
  readonly isClosed: boolean
  /** Closed for good. One that was left during a write may be opened again, and still waits for what it has asked. */
  readonly isGone: boolean
  /** No other page lies above it. */
  readonly isInSight: boolean
  /** Stands for all that its user waits for, until they go on there without an answer. */
  wait: object
  title: string
  bar: { color: string; background: string }
  /** The fields and operations that other pages may reach. */
  instance: object | undefined
}

/** A page as it sees itself, by its declaration. */
export interface OwnPage<Opening = AnyOpening> extends Omit<Page, 'query'> {
  readonly query: QueryTexts<QueryOf<Opening>>
  /** Tells the opener, also after this page has closed. */
  readonly reply: Reply<RepliesOf<Opening>>
}

/** Who wants to leave the page: the user by key, gesture or arrow, or the app's own code. */
export type BackSource = 'backbutton' | 'app'
/** Answers true to keep the page. */
export type BackHandler = (from: BackSource) => boolean | undefined

/** What only the shell knows of a page. */
export interface StackedPage extends OwnPage {
  channel: ChannelEnd
  readonly url: string
  readonly subject: () => string
  openedAt: number
  readonly backHandlers: Set<BackHandler>
  /** How many writes are on their way. Each hears when the user leaves. */
  readonly writes: Set<() => void>
  /** To be called when the page is set up and drawn. */
  readonly onDrawn: () => void
}

interface Target {
  /** "/" + registered path + optional query */
  url: string
  /** What the page is about, as text: by default its address. Two pages about the same are the same form. */
  subject?(): string
  fail?(error: Error): void
}

interface LeftPage {
  page: StackedPage
  /** The text of what it was opened with */
  subject: string
  /** Those of its writes that have not succeeded */
  unwritten: Set<() => void>
}

/** From the first page to the top one. Replaced as a whole at each change. */
export const pages = shallowRef<readonly StackedPage[]>([])
/**
 * Pages that the user has left while something was written on them. They rest as they are until all of it has succeeded:
 * whoever opens the same page again finds all that was entered.
 */
export const leftPages = shallowRef<readonly LeftPage[]>([])
/** Whether the latest change is shown as a slide. */
export const sliding = ref(false)
/** Set while the top page slides out and the user hasn't closed it. */
export const closesItself = ref(false)

/** What lies above all pages, such as an open picture: how to close it. The latest comes last. */
export const layers = shallowReactive(new Set<() => void>())

const doubleTapTime = 300
let lastId = 0

export function openPages(): readonly Page[] {
  return pages.value
}

export function topPage(): StackedPage | undefined {
  return pages.value[pages.value.length - 1]
}

/** Opens a page on top. The ones below stay alive. */
export function open(target: Target & { success?(result: { eventChannel: EventChannel }): void }): void {
  const top = topPage()
  if (top?.url === target.url && Date.now() - top.openedAt < doubleTapTime) {
    target.fail?.(new Error(`Opened by the same tap already: ${target.url}`))
    return
  }
  const [eventChannel, channel] = createChannel(nextId())
  const place = { below: pages.value }
  if (putBack(place, target, channel)) target.success?.({ eventChannel })
  else put(place, target, channel, () => target.success?.({ eventChannel }))
}

/** Opens a page in the place of this one, wherever it stands. Nothing opens when it has gone. */
export function replace(page: Page, target: Target & { success?(result: object): void }): void {
  const at = openPages().indexOf(page)
  if (at < 0) return
  const place = { below: pages.value.slice(0, at), above: pages.value.slice(at + 1) }
  const channel = createChannel()[1]
  if (!putBack(place, target, channel)) put(place, target, channel, () => target.success?.({}))
  rest([page as StackedPage])
}

/** Closes all pages, with whatever lies above them, and opens this one. */
export function relaunch(target: Target): void {
  for (const close of [...layers].reverse()) close()
  leftPages.value = []
  put({ below: [] }, target, createChannel()[1], () => {})
}

/** Closes the top pages. The first one always stays. */
export function back({ delta = 1 } = {}): void {
  mayLeave('app')
  keep(pages.value.slice(0, Math.max(1, pages.value.length - delta)))
}

/** Closes this page, wherever it stands, and no other. */
export function closePage(page: Page, from: BackSource = 'app'): void {
  forget(page)
  if (pages.value.length > 1)
    keep(
      pages.value.filter((other) => other !== page),
      from,
    )
}

/**
 * Runs a write that answers nothing when it fails. If the user leaves the page meanwhile, `onLeave` runs, and the page
 * rests until all its writes have succeeded. Without a page it only runs.
 */
export async function holdPage<Result>(
  page: Page | undefined,
  write: () => Promise<Result>,
  onLeave = () => {},
): Promise<Result> {
  const writes = (page as StackedPage | undefined)?.writes
  writes?.add(onLeave)
  try {
    const result = await write()
    if (result) noteWritten(onLeave)
    return result
  } finally {
    writes?.delete(onLeave)
  }
}

/** Waits until the user is on the page and no popup is open there, or until the page has gone for good. */
export async function whenFree(page: Page): Promise<void> {
  const isFree = () => (page.isInSight ? (page as StackedPage).backHandlers.size === 0 : page.isGone)
  while (!isFree()) await new Promise((resolve) => watch(isFree, resolve, { once: true }))
}

function noteWritten(write: () => void): void {
  for (const { page, unwritten } of leftPages.value) if (unwritten.delete(write) && unwritten.size === 0) forget(page)
}

/** Nobody finds this page again as it was left: a form that was submitted, whatever is still on its way there. */
export function forget(page: Page): void {
  if (leftPages.value.length > 0) leftPages.value = leftPages.value.filter((left) => left.page !== page)
}

/** Asks the top page, which may use the moment to close its popups. What was set up last is asked first. */
export function mayLeave(from: BackSource): boolean {
  const handlers = topPage()?.backHandlers ?? []
  return ![...handlers].reverse().some((handler) => handler(from) === true)
}

function keep(kept: readonly StackedPage[], from: BackSource = 'app'): void {
  if (!kept.includes(topPage()!)) closesItself.value = from === 'app'
  if (from === 'backbutton') rest(pages.value.filter((page) => !kept.includes(page)))
  pages.value = kept
  sliding.value = true
}

/** Keeps those of the closed pages on which something is still being written. */
function rest(closed: readonly StackedPage[]): void {
  const left = closed.filter((page) => page.writes.size > 0)
  leftPages.value = [
    ...leftPages.value,
    ...left.map((page) => ({ page, subject: page.subject(), unwritten: new Set(page.writes) })),
  ]
  for (const page of left) for (const onLeave of page.writes) onLeave()
}

/** The pages that stay open around a new one. */
interface Place {
  below: readonly StackedPage[]
  above?: readonly StackedPage[]
}

/** Opens a page again that was left during a write. Answers whether there is one. */
function putBack({ below, above = [] }: Place, { url, subject }: Target, channel: ChannelEnd): boolean {
  if (leftPages.value.length === 0) return false
  const wanted = subject?.() ?? url
  const page = leftPages.value.find((left) => left.subject === wanted)?.page
  if (!page) return false
  page.channel = markRaw(channel)
  page.openedAt = Date.now()
  forget(page)
  sliding.value = below.length === pages.value.length
  pages.value = [...below, page, ...above]
  return true
}

function put(
  { below, above = [] }: Place,
  { url, subject = () => url, fail }: Target,
  channel: ChannelEnd,
  onDrawn: () => void,
): void {
  const { path, query } = readUrl(url)
  if (!isPagePath(path)) {
    fail?.(new Error(`No page of the app: ${url}`))
    return
  }
  const page: StackedPage = reactive({
    id: nextId(),
    route: path,
    query: markRaw(query),
    channel: markRaw(channel),
    reply: (name: string, payload?: unknown) => page.channel.emit(name, payload),
    get isClosed() {
      return !pages.value.includes(page)
    },
    get isGone() {
      return page.isClosed && !leftPages.value.some((left) => left.page === page)
    },
    get isInSight() {
      return topPage() === page
    },
    title: pageTitles[path],
    bar: { color: '#000000', background: '#ffffff' },
    instance: undefined,
    url,
    subject,
    openedAt: Date.now(),
    backHandlers: shallowReactive(new Set<BackHandler>()),
    writes: markRaw(new Set<() => void>()),
    wait: {},
    onDrawn,
  })
  sliding.value = below.length === pages.value.length
  pages.value = [...below, page, ...above]
}

function nextId(): string {
  lastId += 1
  return String(lastId)
}

export function readUrl(url: string): { path: string; query: Record<string, string> } {
  const [, path = '', search = ''] = /^\/([^?]*)\??([\s\S]*)/.exec(url) ?? []
  // A plus in a page's address stands for itself, not for a space.
  return { path, query: Object.fromEntries(new URLSearchParams(search.replace(/\+/g, '%2B'))) }
}
