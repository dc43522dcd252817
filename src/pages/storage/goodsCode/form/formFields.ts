/*
 * Turns a stored goods code into the values its form edits, or makes the starting values for a new
 * one. What is missing becomes null, so each field has its key from the start. The physical flag
 * differs: it starts as true for a new code, but stays null for a record that doesn't say.
 */
import type { GoodsCodeFields, GoodsCodeRecord } from '@/api/storage/goodsCode'
import { parseStoragePriceNumber } from '@/utils/amounts'

/** What the form edits of a goods code, or without one what a new one starts with. */
export function formFieldsOf(record?: GoodsCodeRecord): GoodsCodeFields {
  // Without a record the parser is skipped, so a new code starts with no price at all.
  const price = (fen?: number) => (record ? parseStoragePriceNumber(fen) : null)
  const { title = null, time = null, remark = null } = record?.remind ?? {}
  return {
    code: record?.code ?? null,
    name: record?.name ?? null,
    specification: record?.specification ?? null,
    unit: record?.unit ?? null,
    category: record?.category ?? null,
    isPhysical: record ? (record.isPhysical ?? null) : true,
    imageList: record?.imageList ?? null,
    brand: record?.brand ?? null,
    elevatorType: record?.elevatorType ?? null,
    elevatorBrand: record?.elevatorBrand ?? null,
    project: record?.project ?? null,
    sellGuidePrice: price(record?.sellGuidePrice),
    editSellGuidePrice: record?.editSellGuidePrice ?? null,
    installGuidePrice: price(record?.installGuidePrice),
    label: record?.label ?? null,
    remind: { title, time, remark },
  }
}
