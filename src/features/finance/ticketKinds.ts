import type { ListModalSettings } from '@/components/dialog/ListModal/settings'

/** What asks the invoices' `init` for the kinds. */
export const ticketKindsQuestion = { __type: 'type', __page: 'list' }

/** Picks the kind of an invoice, once it has a `dataSource`. */
export const ticketKindList: ListModalSettings = {
  title: '请选择票据类型',
  selectable: true,
  selectItemTheme: 'checker',
  listItemText: 'title',
  resultFormatter: ({ id, title = '' }: { id: string; title?: string }) => ({ id, str: title }),
}
