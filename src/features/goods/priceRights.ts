import { permissionFlags } from '@/mixins/permissionFlags'
import { type Amount, guardedPrice } from '@/utils/amounts'
import {
  StoragePermissionsAllowViewBasePrice,
  StoragePermissionsAllowViewOutPrice,
  StoragePermissionsAllowViewSupplierOutPrice,
} from '@/utils/enums/storage/goods'
import { isEmptyInput } from '@/utils/helpers/common'

export const priceKeys = {
  allowViewSupplierOutPrice: StoragePermissionsAllowViewSupplierOutPrice,
  allowViewOutPrice: StoragePermissionsAllowViewOutPrice,
  allowViewBasePrice: StoragePermissionsAllowViewBasePrice,
}

export type PriceRights = { readonly [Alias in keyof typeof priceKeys]?: boolean }

/** Which of these prices the user may see. */
export function usePriceRights(...prices: (keyof typeof priceKeys)[]): PriceRights {
  return permissionFlags(Object.fromEntries(prices.map((price) => [price, priceKeys[price]])))
}

/** What a supplier asks for an article */
export function supplierQuote({ supplierPrice }: { supplierPrice?: Amount }, rights: PriceRights): string {
  return guardedPrice(isEmptyInput(supplierPrice) ? '-' : supplierPrice, rights.allowViewSupplierOutPrice, '￥')
}
