import type { StoreReference } from '@/api/storage/movement'
import { usePageDialogs } from '@/mixins/usePageDialogs'

/** Tells whether a choice changes a store of a form. Where lines would lose by it, the user is asked first. */
export function useStoreChange(lines: { readonly list: readonly object[] }) {
  const dialogs = usePageDialogs()
  return async (before: StoreReference | null, chosen: StoreReference | null, question: string): Promise<boolean> => {
    if (before?.id === chosen?.id) return false
    return !before || lines.list.length === 0 || dialogs.ask(question)
  }
}
