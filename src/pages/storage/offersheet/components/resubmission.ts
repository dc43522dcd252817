import type { QuotationDraftLine, QuotationHead, QuotationRecord } from '@/api/storage/offersheet'
import type { GoodsCodeCartItem } from '@/features/goods/cart/useCart'
import { day } from '@/utils/formats'
import { draftLineOf } from './prices'

/** Goods that another page hands to the form. What is missing is taken from the catalogue. */
export type QuotedItem = GoodsCodeCartItem & Partial<Omit<QuotationDraftLine, 'goodsCode' | 'number'>>

export interface Resubmission extends Omit<QuotationHead, 'template' | 'relevancy'> {
  relevancy: QuotationHead['relevancy'] | null
  goodsCodeList: QuotedItem[]
}

/** What the form of a new quotation takes over from one that was refused or voided. */
export function resubmissionOf(quotation: QuotationRecord): Resubmission {
  const { project, elevator, date, receiveTime, extraContent, relevancy, goodsCodeList = [] } = quotation
  return {
    project: project ?? null,
    elevator: elevator ?? null,
    date: day(date) || null,
    receiveTime: day(receiveTime) || null,
    extraContent: extraContent ?? null,
    relevancy: relevancy?.orderList ? { orderList: relevancy.orderList } : null,
    goodsCodeList: goodsCodeList
      .map(draftLineOf)
      .flatMap(({ goodsCode, ...line }) => (goodsCode ? [{ ...line, goodsCodeId: goodsCode.id }] : [])),
  }
}
