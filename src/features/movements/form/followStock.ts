import type { StockRow } from '@/api/storage/common'
import type { GoodsLineDraft, SourceDraft } from '@/api/storage/movement'
import { followWrites } from '@/api/writes'
import type { Keyed, KeyedLines } from '@/features/goods/formLines'
import { parseStorageNumber } from '@/utils/amounts'

/**
 * Keeps the stock beside the quantities true: the server refuses what a colleague has taken meanwhile. The quantities stay
 * as entered. `find` answers the stock rows of these lines, or nothing when the server stays silent.
 */
export function followStock<Line extends GoodsLineDraft>(
  lines: KeyedLines<Line>,
  find: (lines: readonly Keyed<Line>[]) => Promise<readonly StockRow[] | undefined>,
  withSource = (line: Keyed<Line>, source: SourceDraft[]): Keyed<Line> => ({ ...line, source }),
): void {
  followWrites(async () => {
    // Stored lines have their goods already.
    const asked = lines.list.filter(({ source }) => source.some(({ maximum }) => maximum !== undefined))
    if (asked.length === 0) return true
    const stock = await find(asked)
    if (!stock) return false
    const left = new Map(stock.map(({ id, number }) => [id, parseStorageNumber(number)]))
    const keys = new Set(asked.map(({ __id__ }) => __id__))
    lines.list = lines.list.map((line) => {
      if (!keys.has(line.__id__)) return line
      return withSource(
        line,
        line.source.map((row) => ({ ...row, maximum: left.get(row.id) ?? 0 })),
      )
    })
    return true
  })
}
