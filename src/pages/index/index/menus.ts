import type { MenuGroup, MenuItem } from '@/api/home'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { openAddress } from '@/utils/helpers/openPage'
import { getPersistedState } from '@/utils/helpers/persistedState'

/** The entries that the server grants, by their ids. */
export function menuItemsById(groups: readonly MenuGroup[] = []): Map<string, MenuItem> {
  const items = groups.flatMap(({ subMenu }) => subMenu ?? []).filter(({ isMenu }) => isMenu)
  return new Map(items.map((item) => [item.id, item]))
}

/**
 * Answers how to open the page of a menu entry. The server still lists the former home of the storage: there the user
 * reads where it went.
 */
export function useMenuOpener(whereStorageWent: string): (item: { appPage?: string }) => void {
  const dialogs = usePageDialogs()
  return ({ appPage = '' }) => {
    if (appPage === '/pages/storage/index/index') void dialogs.alert({ title: whereStorageWent })
    else openAddress(appPage)
  }
}

/** The ids of the menu entries that the user wants on the home page. They belong to the phone, not to the person. */
export function quickAccessChoice() {
  return getPersistedState<{ selected: string[] }>('pages/index/index/quickAccess', {
    initialState: { selected: [] },
    validate: ({ selected }) => Array.isArray(selected),
    noDelay: true,
  })
}
