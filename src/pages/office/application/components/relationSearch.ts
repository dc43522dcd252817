import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'

/** The search box of the pickers of linked records, and the row of their filter that shows the same words. */
export const relationSearch = { placeholder: '请输入关键字', by: 'typing', mirror: 'keywords', advanced: true } as const
export const keywordsFilter: FilterPopupItem<'keywords'> = { type: 'text', label: '关键字', prop: 'keywords' }
