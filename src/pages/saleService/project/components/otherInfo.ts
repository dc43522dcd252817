import type { OtherInfoPage, OtherInfoRow } from '@/api/saleService/records'
import { sum, toYuan } from '@/utils/amounts'
import { AccountantCashNature } from '@/utils/enums/accountant/cash'
import { yuan } from '@/utils/formats'

/** The rows of a block that have been loaded so far */
export interface Block {
  page: number
  hasMore: boolean
  list: OtherInfoRow[]
  total?: OtherInfoPage['total']
}

export const emptyBlock: Block = { page: 0, hasMore: false, list: [] }

/** The block with its next page. A page without totals leaves them as they were. */
export function withNextPage(block: Block, { links = 0, list = [], total = block.total }: OtherInfoPage = {}): Block {
  const page = block.page + 1
  return { page, hasMore: links > page, list: [...block.list, ...list], total }
}

export const pageSize = 5

/**
 * The block anew, with as many rows as it had at most. The answer has those of the longest block in one page, without
 * what has been loaded since it was asked for.
 */
export function asBefore({ page }: Block, { links = 0, list = [], total }: OtherInfoPage = {}): Block {
  const pages = Math.max(1, Math.min(page, Math.ceil(list.length / pageSize)))
  const shown = list.slice(0, pages * pageSize)
  return { page: pages, hasMore: links > 1 || shown.length < list.length, list: shown, total }
}

/** In yuan. Without totals there is no verdict. */
export function profitOf(total: OtherInfoPage['total']) {
  const [received, paid] = [toYuan(total?.receiveMoney), toYuan(total?.payMoney)]
  const difference = sum([received, -paid])
  const verdict = difference < 0 ? '亏损' : '盈利'
  return { received, paid, difference, label: total ? verdict : '', class: difference < 0 ? 'text-green' : 'text-red' }
}

export function amountOf({ nature, money }: OtherInfoRow): { text: string; class?: string } {
  const text = yuan(money ?? 0)
  if (nature?.id === AccountantCashNature.pay.id) return { text: `-${text}`, class: 'text-green' }
  return nature?.id === AccountantCashNature.receive.id ? { text, class: 'text-red' } : { text }
}

export function changeText({ title = '', oldStr = '', newStr = '' }: OtherInfoRow['content'] = {}): string {
  return `${title} “${oldStr}” -> “${newStr}”`
}
