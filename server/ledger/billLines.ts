import { BillTypes } from '../../src/utils/enums/accountant/bill'
import type { BillLine } from './records'
import type { TypeReference } from './typeTree'

/** Bills that are neither of sales nor of installation count as maintenance. */
export function lineOf({ top: [root] }: TypeReference): BillLine {
  if (root?.id === BillTypes.sale.id) return 'sell'
  return root?.id === BillTypes.install.id ? 'project' : 'maintain'
}

/** Bills of goods have lists of their own. */
export const isOfGoods = ({ line }: { line: BillLine }) => line === 'v5Store' || line === 'v6Storage'
