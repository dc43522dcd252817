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
    money: toFen(money),
    taxRate: Number(taxRate),
    taxMoney: toFen(taxMoney),
    totalMoney: toFen(totalMoney),
  }
}

/** What stays of a typed amount: the number that it begins with, rounded from the second decimal on. */
export function shapedAmount(typed: string): string {
  const [number = '', decimals = ''] = /^-?\d*(?:\.(\d*))?/.exec(typed.trim()) ?? []
  return decimals.length > 1 ? String(Math.round(Number(number) * 100) / 100) : number
}

/** Whole percents */
const shapedRate = (typed: string) => /^\d*/.exec(typed.trim())?.[0] ?? ''

/** A computed 0 leaves its input empty. */
const computed = (amount: number) => String(amount || '')

function fromAmount(line: TypedLine): TypedLine {
  const tax = multiply(line.money, divide(line.taxRate, 100))
  return { ...line, taxMoney: computed(tax), totalMoney: computed(sum([line.money, tax])) }
}

function fromTotal(line: TypedLine): TypedLine {
  const amount = divide(line.totalMoney, sum([1, divide(line.taxRate, 100)]))
  return { ...line, money: computed(amount), taxMoney: computed(sum([line.totalMoney, -amount])) }
}

/**
 * Makes the function that answers the line after a key in one of its inputs. 0 is a rate; without one nothing is
 * computed. A new rate keeps the total, or the amount where there was none: for all its digits alike, or the "1" of
 * "13" would settle the total.
 */
export function typing() {
  let keepsTotal = false
  /** What the last key has made of the rate, if it was typed there */
  let begunRate = ''

  return (before: TypedLine, input: TaxInput, typed: string): TypedLine => {
    if (input !== 'taxRate') {
      begunRate = ''
      const line = { ...before, [input]: shapedAmount(typed) }
      if (line.taxRate === '') return line
      return input === 'money' ? fromAmount(line) : fromTotal(line)
    }

    const line = { ...before, taxRate: shapedRate(typed) }
    const isFurtherDigit = begunRate !== '' && line.taxRate.startsWith(begunRate)
    if (!isFurtherDigit) keepsTotal = Boolean(Number(line.totalMoney))
    begunRate = line.taxRate
    if (line.taxRate === '') return line
    if (keepsTotal) return fromTotal(line)
    return Number(line.money) ? fromAmount(line) : line
  }
}

const isNumber = (text: string) => /\d/.test(text)

export function objectionTo({ type, money, taxRate, totalMoney }: TypedLine): string | undefined {
  if (!type?.id) return '请选择票据科目'
  if (!isNumber(money)) return '请填写金额'
  if (!isNumber(taxRate)) return '请填写税率'
  return isNumber(totalMoney) ? undefined : '请填写价税合计'
}
