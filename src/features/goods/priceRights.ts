import {
  StoragePermissionsAllowViewBasePrice,
  StoragePermissionsAllowViewOutPrice,
  StoragePermissionsAllowViewSupplierOutPrice,
} from '@/utils/enums/storage/goods'

export const priceKeys = {
  allowViewSupplierOutPrice: StoragePermissionsAllowViewSupplierOutPrice,
  allowViewOutPrice: StoragePermissionsAllowViewOutPrice,
  allowViewBasePrice: StoragePermissionsAllowViewBasePrice,
}

export type PriceRights = { readonly [Alias in keyof typeof priceKeys]?: boolean }
