import { computed, ref } from 'vue'
import type { MenuGroup } from '@/api/common'
import { getPersistedState } from '@/utils/helpers/persistedState'

/**
 * The menu entries that the user wants on the home page, in the order chosen. They belong to the phone, not to the
 * person: what the server doesn't grant at present is not shown, and forgotten with the next change.
 */
export function useQuickAccess(groups: () => readonly MenuGroup[] | undefined) {
  const choice = getPersistedState<{ selected: string[] }>('pages/index/index/quickAccess', {
    initialState: { selected: [] },
    validate: ({ selected }) => Array.isArray(selected),
    noDelay: true,
  })
  const ids = ref(choice.state.selected)

  const items = computed(() => {
    const entries = (groups() ?? []).flatMap(({ subMenu }) => subMenu ?? []).filter(({ isMenu }) => isMenu)
    const granted = new Map(entries.map((item) => [item.id, item]))
    return ids.value.flatMap((id) => granted.get(id) ?? [])
  })

  function toggle(id: string): void {
    const shown = items.value.map((item) => item.id)
    ids.value = shown.includes(id) ? shown.filter((other) => other !== id) : [...shown, id]
    choice.state.selected = ids.value
  }

  /** After another page has changed the choice. */
  function reload(): void {
    choice.reload()
    ids.value = choice.state.selected
  }

  return { ids, items, toggle, reload }
}
