import type { SupplierGoodsRecord } from '@/api/storage/supplier'
import { supplierQuote, usePriceRights } from '@/features/goods/priceRights'
import { guardedPrice } from '@/utils/amounts'
import { isEmptyInput } from '@/utils/helpers/common'

/** The prices of suppliers, as far as the user may see them. */
export function useSupplierPrices() {
  const rights = usePriceRights('allowViewSupplierOutPrice', 'allowViewBasePrice')
  return {
    rights,
    /** What the supplier asks */
    quote: (article: SupplierGoodsRecord) => supplierQuote(article, rights),
    /** What the company has paid the last time */
    paid: ({ latestProcurementPrice }: SupplierGoodsRecord) =>
      guardedPrice(latestProcurementPrice, rights.allowViewBasePrice, '￥'),
  }
}

export const wasProcured = ({ latestProcurementPrice }: SupplierGoodsRecord) => !isEmptyInput(latestProcurementPrice)
