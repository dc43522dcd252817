import { type Ledger, sumOf } from '../ledger/books'
import type { Bill } from '../ledger/records'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import type { Goods } from '../stock/catalogue'

/** One goods code of a bill. Quantities are tenths, prices fen for the whole quantity. */
export interface BilledLine {
  deliveryIds: string[]
  goodsCode: Goods
  number: number
  totalCostPrice: number
  totalSellPrice: number
  totalInstallPrice: number
}

/** A bill of the ledger that was raised over deliveries */
export interface StorageBill extends Bill {
  goodsList: BilledLine[]
  sellChargeMan?: Reference
  storageRemark?: Fields
  files: Fields[]
  editLog: Fields[]
  /** Set when all of it was quoted in one quotation */
  offersheetId?: string
  from: string
}

export const isStorageBill = (bill: Bill): bill is StorageBill => bill.line === 'v6Storage'

export const priceOf = (line: BilledLine) => line.totalSellPrice + line.totalInstallPrice

export const totalOf = (lines: BilledLine[]) => sumOf(lines, priceOf)

export function showStorageBill(ledger: Ledger, bill: StorageBill) {
  const goodsList = bill.goodsList.map((line) => {
    const { goodsCode, number, totalCostPrice, totalSellPrice, totalInstallPrice } = line
    return {
      goodsCode,
      number,
      money: { totalCostPrice, totalSellPrice, totalInstallPrice, totalPrice: priceOf(line) },
    }
  })
  return { ...ledger.showBill(bill), goodsList }
}
