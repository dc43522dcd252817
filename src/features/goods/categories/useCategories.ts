import { shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import { type RecordOptions, useRecord } from '@/mixins/useRecord'
import { type Category, type CategoryRecord, categoryTree, type MainCategory, type TreeRules } from './categoryTree'

export type Categories = ReturnType<typeof useCategories>

interface CategoriesOptions extends TreeRules, Pick<RecordOptions<never>, 'lazy'> {
  /** Another category was chosen: the list must load anew. */
  changed(): void
}

/** The categories beside a list of goods, for `CategoryBrowser`. The list sends `fields: categories.request`. */
export function useCategories(api: APICall<never, CategoryRecord[]>, { changed, lazy, ...rules }: CategoriesOptions) {
  const source = useRecord(api, undefined, {
    empty: [],
    lazy,
    onLoaded(records) {
      categories.list = categoryTree(records, rules)
      categories.choose(categories.list[0])
    },
  })

  const categories = shallowReactive({
    source,
    list: [] as MainCategory[],
    active: {} as { main?: MainCategory; sub?: Category },
    isPanelOpen: false,

    choose(main?: MainCategory, sub?: Category): void {
      categories.active = { main, sub }
      changed()
    },
    request: (): { main?: string; sub?: string } => ({
      main: categories.active.main?.id,
      sub: categories.active.sub?.id,
    }),
  })
  return categories
}
