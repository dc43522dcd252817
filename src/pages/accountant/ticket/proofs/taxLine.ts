// A tax line while it is typed: texts in yuan. What is typed into one input changes the others.
import type { TicketSubjectLine } from '@/api/accountant/ticketRecords'
import { divide, multiply, sum, toFen, toYuan } from '@/utils/amounts'

export type TaxInput = 'money' | 'taxRate' | 'totalMoney'
export type TypedLine = Pick<TicketSubjectLine, 'type'> & Record<TaxInput | 'taxMoney', string>

export function typedLine(line?: TicketSubjectLine): TypedLine {
  if (!line) return { money: '', taxRate: '', taxMoney: '0', totalMoney: '' }
  return {
    type: line.type,
    money: String(toYuan(line.money)),
    taxRate: String(line.taxRate ?? ''),
    taxMoney: String(toYuan(line.taxMoney)),
    totalMoney: String(toYuan(line.totalMoney)),
  }
}

export function storedLine({ type, money, taxRate, taxMoney, totalMoney }: TypedLine): TicketSubjectLine {
  return {
    type,
    money: toFen(shapedAmount(money)),
    taxRate: Number(shapedRate(taxRate)),
    taxMoney: toFen(taxMoney),
    totalMoney: toFen(shapedAmount(totalMoney)),
  }
}

/**
 * What counts of a typed amount: the number that it begins with, rounded from the second decimal on. An input shows it
 * when it is left, not sooner: the next key would join a number that was cut under the user's fingers.
 */
export function shapedAmount(typed: string): string {
  const [number = '', decimals = ''] = /^-?\d*(?:\.(\d+))?/.exec(typed.trim()) ?? []
  return decimals.length > 1 ? String(toYuan(toFen(number))) : number
}

/** Whole percents */
const shapedRate = (typed: string) => /^\d*/.exec(typed.trim())?.[0] ?? ''

/** For an input that is left */
export const shaped = (input: TaxInput, typed: string) => (input === 'taxRate' ? shapedRate : shapedAmount)(typed)

/** A computed 0 leaves its input empty. */
const computed = (amount: number) => String(amount || '')

function fromAmount(line: TypedLine): TypedLine {
  const amount = shapedAmount(line.money)
  const tax = multiply(amount, divide(shapedRate(line.taxRate), 100))
  return { ...line, taxMoney: computed(tax), totalMoney: computed(sum([amount, tax])) }
}

function fromTotal(line: TypedLine): TypedLine {
  const total = shapedAmount(line.totalMoney)
  const amount = divide(total, sum([1, divide(shapedRate(line.taxRate), 100)]))
  return { ...line, money: computed(amount), taxMoney: computed(sum([total, -amount])) }
}

/**
 * Makes the function that answers the line after a key in one of its inputs, until that is left. 0 is a rate; without
 * one nothing is computed. A new rate keeps the total, or the amount where there was none: for all its keys alike, or
 * the "1" of "13" would settle the total.
 */
export function typing() {
  let keepsTotal: boolean | undefined

  return (before: TypedLine, input: TaxInput, typed: string): TypedLine => {
    if (input !== 'taxRate') {
      const line = { ...before, [input]: typed }
      if (shapedRate(line.taxRate) === '') return line
      return input === 'money' ? fromAmount(line) : fromTotal(line)
    }

    const line = { ...before, taxRate: typed }
    keepsTotal ??= Boolean(Number(shapedAmount(line.totalMoney)))
    if (shapedRate(typed) === '') return line
    if (keepsTotal) return fromTotal(line)
    return Number(shapedAmount(line.money)) ? fromAmount(line) : line
  }
}

const isNumber = (text: string) => /\d/.test(text)

export function objectionTo({ type, money, taxRate, totalMoney }: TypedLine): string | undefined {
  if (!type?.id) return '请选择票据科目'
  if (!isNumber(shapedAmount(money))) return '请填写金额'
  if (!shapedRate(taxRate)) return '请填写税率'
  return isNumber(shapedAmount(totalMoney)) ? undefined : '请填写价税合计'
}
