import { getList } from '@/api/common'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useRecord } from '@/mixins/useRecord'
import { openAddress } from '@/utils/helpers/openPage'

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

/** All menus that the server grants the user. */
export const useMenuTree = () =>
  useRecord((_, ...options) => getList({ name: 'permission' }, ...options), undefined, { empty: {} })
