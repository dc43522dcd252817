import { ref, watch } from 'vue'
import { openerEvents } from '@/mixins/openerEvents'
import { applyInitialize, type ListOpening, pageRecord } from '@/mixins/pageRecord'
import { usePage } from '@/platform/shell'
import type { List } from './useList'

/**
 * Lets the opener set up the list by its event `initialize`, which reaches `filter`, `sort`, `reloadList`, `titlePrefix`
 * and the page's `more` by name. The list loads after it, and with the query `initializeAfterNavigationEvent` not before.
 */
export function useListOpener<Row>(list: List<Row>, more: object = {}): void {
  const { filter, sort, reload: reloadList, paging } = list
  list.waits = true
  // An event that comes with the opening joins this first request.
  if (!hearOpener({ filter, sort, reloadList, ...more }, {}, paging.reload)) void paging.reload()
}

/** Answers whether the page is to wait for the event. */
export function hearOpener(fields: object, tables: object, after?: () => void): boolean {
  const page = usePage<ListOpening>()
  const { title, query } = page
  const titlePrefix = ref('')
  watch(titlePrefix, (prefix) => {
    page.title = prefix + title
  })

  const record = pageRecord({ titlePrefix, ...fields })
  openerEvents<ListOpening>({
    initialize(payload) {
      applyInitialize(record, payload, tables)
      after?.()
    },
  })
  return Boolean(query.initializeAfterNavigationEvent)
}
