import { dataOf } from '@/api/createAPI'
import type { StockRow } from '@/api/storage/common'
import { delivery } from '@/api/storage/delivery'
import type { StoreReference } from '@/api/storage/movement'
import type { Line } from './lines'

const pageSize = 100

/** The stock rows that the lines are taken from. The server only lists a whole store, page by page. */
export async function stockRowsOf(
  store: StoreReference | null,
  lines: readonly Line[],
): Promise<StockRow[] | undefined> {
  const wanted = new Set(lines.flatMap(({ source }) => source.map(({ id }) => id)))
  const found: StockRow[] = []
  let hasMore = store !== null
  for (let _page = 1, seen = 0; store && hasMore; _page++) {
    const answer = dataOf(await delivery.getGoodsSearch({ store, _page, _limit: pageSize }, 'muted'))
    if (!answer) return undefined
    const { list = [], count = 0 } = answer
    found.push(...list.filter(({ id }) => wanted.has(id)))
    seen += list.length
    // The count may be that of the page alone. What is not found would read as out of stock.
    hasMore = found.length < wanted.size && list.length > 0 && (list.length === pageSize || seen < count)
  }
  return found
}
