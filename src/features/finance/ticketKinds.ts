import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { titledList } from '@/components/dialog/pickLists'

/** What asks the invoices' `init` for the kinds. */
export const ticketKindsQuestion = { __type: 'type', __page: 'list' }

/** Picks the kind of an invoice, once it has a `dataSource`. */
export const ticketKindList: ListModalSettings = { ...titledList('请选择票据类型', []), selectItemTheme: 'checker' }
