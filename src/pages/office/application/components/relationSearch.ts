import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { textFilter } from '@/components/list/filters'

/** The search box of the pickers of linked records, and the row of their filter that shows the same words. */
export const relationSearch = { placeholder: '请输入关键字', by: 'typing', mirror: 'keywords', advanced: true } as const
export const keywordsFilter: FilterPopupItem<'keywords'> = textFilter('关键字', 'keywords')
