import type { SupplierGoodsRecord } from '@/api/storage/supplier'
import { priceKeys } from '@/features/goods/priceRights'
import { permissionFlags } from '@/mixins/permissionFlags'
import { guardedPrice } from '@/utils/amounts'
import { isEmptyInput } from '@/utils/helpers/common'

/** The prices of suppliers, as far as the user may see them. */
export function useSupplierPrices() {
  const rights = permissionFlags({ quote: priceKeys.allowViewSupplierOutPrice, cost: priceKeys.allowViewBasePrice })
  return {
    rights,
    /** What the supplier asks */
    quote: ({ supplierPrice }: SupplierGoodsRecord) =>
      guardedPrice(isEmptyInput(supplierPrice) ? '-' : supplierPrice, rights.quote, '￥'),
    /** What the company has paid the last time */
    paid: ({ latestProcurementPrice }: SupplierGoodsRecord) => guardedPrice(latestProcurementPrice, rights.cost, '￥'),
  }
}

export const wasProcured = ({ latestProcurementPrice }: SupplierGoodsRecord) => !isEmptyInput(latestProcurementPrice)
