import { markRaw, shallowReactive } from 'vue'
import { followWrites } from '@/api/writes'
import type { List, ListFilter } from '../ListView/useList'
import { hearOpener } from '../ListView/useListOpener'

/** A tab may carry whatever else the page wants to know about it. */
export interface ListTab {
  /** Its key */
  tab: string
  /** Its label */
  name: string
  /** None where the tab shows something else */
  list?: Pick<List<object>, 'filter' | 'search' | 'count' | 'countText' | 'reload' | 'askCount'> & {
    paging: Pick<List<object>['paging'], 'state' | 'reload' | 'clear'>
  }
}

interface ListTabsOptions {
  /** The key of the tab that is shown first. Without it, or with an unknown one, the first of the table. */
  first?: string
  /**
   * `list`: the tabs act as one list, which loads anew at each switch. `search`: a tab loads again only when the search
   * text has changed. Either way the search text goes along, while filter and sort stay with their tab.
   */
  shared?: 'list' | 'search'
  /** Each label shows the `count` of its list. Lists that are not shown are asked for it once. */
  badges?: boolean
}

export interface ListTabsState<Tab extends ListTab> {
  readonly all: readonly Tab[]
  readonly badges: boolean
  /** None before the start */
  readonly current: Tab | undefined
  /** The tabs that have been shown, and stay */
  readonly visited: readonly Tab[]
  /** No tab is shown before the page or the user chooses one. */
  waits: boolean
  show(tab: Tab['tab']): void
  /** Asks for page 1 of the tab that is shown. The others keep their rows. */
  reload(): void
  /** `ListTabs` calls it when it appears. */
  start(): void
}

/** Tabs with a list each, which loads when its tab is first shown. */
export function useListTabs<const Tab extends ListTab>(
  all: readonly Tab[],
  { first, shared, badges = false }: ListTabsOptions = {},
): ListTabsState<Tab> {
  const find = (key?: string) => all.find(({ tab }) => tab === key)

  const tabs = shallowReactive({
    all,
    badges,
    current: undefined as Tab | undefined,
    visited: [] as readonly Tab[],
    waits: false,

    show(key: string) {
      const next = find(key)
      if (!next || next === tabs.current) return
      if (shared) handOver(tabs.current?.list, next.list)
      if (next.list?.paging.state === 'idle') void next.list.paging.reload()
      if (!tabs.visited.includes(next)) tabs.visited = [...tabs.visited, next]
      const isFirst = !tabs.current
      tabs.current = next
      if (badges && isFirst) countHidden()
    },

    reload: (): void => tabs.current?.list?.reload(),

    start() {
      const entry = find(first) ?? all[0]
      if (entry && !tabs.waits && !tabs.current) tabs.show(entry.tab)
    },
  })

  // The one in sight follows by itself.
  if (badges) followWrites(countHidden)

  function countHidden(): void {
    for (const tab of all) if (tab !== tabs.current) void tab.list?.askCount()
  }

  function handOver(from: ListTab['list'], to: ListTab['list']): void {
    const text = from?.search?.text
    const hasOtherText = to?.search && text !== undefined && text !== to.search.text
    if (hasOtherText) to.search.text = text
    if (hasOtherText) to.paging.clear()
    if (shared === 'list') from?.paging.clear()
  }

  return tabs
}

/** What the `configFunction` of an opener is handed by a page with lists in tabs. */
export interface TabbedListPage {
  titlePrefix: string
  tabs: readonly Pick<ListTab, 'tab' | 'name'>[]
  tabContent: Record<string, { filter: ReturnType<typeof filterForOpener> }>
  onTabsChangeEventHandler(entry: Pick<ListTab, 'tab'>): void
}

/**
 * Lets the opener set up the tabs by its event `initialize`, with `(page: TabbedListPage, { PageTabs })`. With the query
 * `initializeAfterNavigationEvent` no tab is shown until it has chosen one.
 */
export function useTabsOpener<Tab extends ListTab>(tabs: ListTabsState<Tab>): void {
  const contents = tabs.all.flatMap(({ tab, list }) => (list ? [[tab, { filter: filterForOpener(list.filter) }]] : []))
  const page: Omit<TabbedListPage, 'titlePrefix'> = {
    tabs: tabs.all.map(({ tab, name }) => ({ tab, name })),
    tabContent: markRaw(Object.fromEntries(contents)),
    onTabsChangeEventHandler: ({ tab }) => tabs.show(tab),
  }
  tabs.waits = hearOpener(page, { PageTabs: Object.fromEntries(tabs.all.map(({ tab }) => [tab, tab])) })
}

function filterForOpener(filter: ListFilter) {
  return {
    options: filter as Pick<ListFilter, 'items' | 'visible'>,
    get state() {
      return filter.data
    },
    set state(values) {
      filter.data = values
    },
    get context() {
      return filter.context
    },
    set context(context) {
      filter.context = context
    },
  }
}
