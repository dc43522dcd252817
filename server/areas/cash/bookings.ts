// Reads what the three forms send, and refuses what is incomplete.
import { toFen } from '../../../src/utils/amounts'
import { AccountantCashNature } from '../../../src/utils/enums/accountant/cash'
import { getEnumById } from '../../../src/utils/enums/EnumMaker'
import { timeOn } from '../../clock'
import type { Ledger } from '../../ledger/books'
import type { CashRecord, Entered } from '../../ledger/records'
import { refuse } from '../../operation'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'
import { positiveFen } from '../finance/common'

type Booking = Omit<CashRecord, 'id' | keyof Entered>

const { borrow, repay } = AccountantCashNature
const isLoan = ({ id }: Reference) => id === borrow.id || id === repay.id
const referenceOf = (given?: Reference) => (given?.str ? { id: given.id, str: given.str } : undefined)

/** What may be changed of every record */
function details(ledger: Ledger, { fundType, payway, unitName, handler, remark, project, client, proofs }: Fields) {
  const bill = ledger.bills.rows.find(({ id }) => id === proofs?.id)
  const hasProof = proofs?.id || proofs?.orderid || Number(proofs?.proofMoney)
  return {
    fundType: ledger.fundTypes.refer(fundType?.id ?? refuse('请选择款项类型')),
    payway: ledger.payways.refer(payway?.id ?? refuse('请选择收支途径')),
    unitName,
    handler,
    remark,
    project: referenceOf(project),
    client: referenceOf(client),
    contract: bill && ledger.showBill(bill).contract,
    proofs: hasProof ? { ...proofs, proofMoney: toFen(proofs.proofMoney) } : undefined,
  }
}

function amountAndDates({ money, cashTime, planTime, borrowTime }: Fields) {
  return {
    cashTime: timeOn(cashTime) || refuse('请选择日期'),
    money: positiveFen(money, '请填写金额'),
    planTime: timeOn(planTime),
    borrowTime: timeOn(borrowTime),
  }
}

/** A borrowing or repayment is one record, an entry of receipts or payments one for each of its proofs. */
export function newBookings(ledger: Ledger, entry: Fields): Booking[] {
  const nature = getEnumById(AccountantCashNature, entry.nature) ?? refuse('收付性质有误')
  const rows: Fields[] = isLoan(nature) ? [{}] : (entry.relevancyProof ?? [])
  if (rows.length === 0) refuse('请添加凭据')

  const account = ledger.accounts.find(entry.cashAccount?.id ?? refuse('请选择资金账户'))
  if (account.isDisable) refuse('该账户已禁用')
  return rows.map((row) => ({
    nature,
    cashAccount: { id: account.id, str: account.accountName },
    remindStaff: row.remindStaff,
    ...amountAndDates({ ...entry, ...row }),
    ...details(ledger, { ...entry, ...row }),
  }))
}

/** The amount of a receipt or payment comes back in fen, and stays as it was booked. */
export function changesOf(ledger: Ledger, { nature }: CashRecord, sent: Fields): Partial<Booking> {
  return { ...(isLoan(nature) && amountAndDates(sent)), ...details(ledger, sent) }
}
