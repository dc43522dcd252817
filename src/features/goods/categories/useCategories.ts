import { shallowReactive } from 'vue'
import type { APICall } from '@/api/createAPI'
import { useRecord } from '@/mixins/useRecord'
import { isSame } from '@/utils/helpers/mergedList'
import { perSignIn } from '@/utils/helpers/perSignIn'
import { type Category, type CategoryRecord, categoryTree, type MainCategory, type TreeRules } from './categoryTree'

export type Categories = ReturnType<typeof useCategories>

/** What each call has answered last: pages begin with it, and ask anew. */
const lastAnswers = perSignIn(() => new WeakMap<object, CategoryRecord[]>())

interface CategoriesOptions extends TreeRules {
  /** Another category was chosen: the list must load anew. */
  changed(): void
}

/** The categories beside a list of goods, for `CategoryBrowser`. The list sends `fields: categories.request`. */
export function useCategories(api: APICall<never, CategoryRecord[]>, { changed, ...rules }: CategoriesOptions) {
  const source = useRecord(api, undefined, {
    empty: [],
    onLoaded(records) {
      lastAnswers().set(api, records)
      const list = categoryTree(records, rules)
      if (isSame(list, categories.list)) return
      categories.list = list
      categories.choose(list.find(({ id }) => id === categories.active.main?.id) ?? list[0])
    },
  })
  source.data = lastAnswers().get(api)
  const list = categoryTree(source.data ?? [], rules)

  const categories = shallowReactive({
    source,
    list,
    active: { main: list[0] } as { main?: MainCategory; sub?: Category },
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
