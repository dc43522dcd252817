// What the forms edit of a supplier and of its articles, or without one what a new one starts with.
import type { SupplierDraft, SupplierGoodsDraft, SupplierGoodsRecord, SupplierRecord } from '@/api/storage/supplier'
import { parseStoragePriceNumber } from '@/utils/amounts'
import { isEmptyInput } from '@/utils/helpers/common'
import { asItCame, partOf } from '@/utils/helpers/holes'

export function supplierDraft(supplier: Partial<SupplierRecord> = {}): SupplierDraft {
  return {
    ...partOf(supplier, 'name', 'address', 'webUrl', 'fit', 'ticketType', 'remark'),
    // A record also where the server has none
    ticket: { ...asItCame(partOf(supplier, 'ticket')).ticket },
    linkMan: supplier.linkMan ?? [],
  }
}

export function articleDraft(article: Partial<SupplierGoodsRecord> = {}): SupplierGoodsDraft {
  const { images = [], supplierPrice: fen } = article
  const supplierPrice = isEmptyInput(fen) ? null : parseStoragePriceNumber(fen)
  return { ...partOf(article, 'code', 'name', 'specification', 'unit', 'webUrl', 'remark'), images, supplierPrice }
}
