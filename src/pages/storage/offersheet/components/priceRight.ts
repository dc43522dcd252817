import { permissionFlags } from '@/mixins/permissionFlags'
import { StoragePermissionsAllowViewOutPrice } from '@/utils/enums/storage/goods'

/** Whether the user may see what goods are sold for. */
export const usePriceRight = () => permissionFlags({ allowViewOutPrice: StoragePermissionsAllowViewOutPrice })
