/*
 * Plays typing into a tax line key by key and compares the four texts that result, then checks the
 * rounding of amounts and the way from fen to text and back. The small script language of `type`
 * stands in for the form: it feeds each key to the function from `typing` and shapes the text when
 * the input is left.
 */
import { expect, test } from 'vitest'
import { objectionTo, shaped, shapedAmount, storedLine, type TaxInput, typedLine, typing } from './taxLine'

const inputs: Record<string, TaxInput> = { amount: 'money', rate: 'taxRate', total: 'totalMoney' }

/** Empties each input, types its text key by key, "<" being the key that deletes, and leaves it: "amount=100 rate=13" */
function type(steps: string) {
  let line = typedLine()
  for (const step of steps.split(' ')) {
    const [name = '', text = ''] = step.split('=')
    const input = inputs[name]!
    // Made anew for each input, since it remembers from the first key on whether the rate keeps
    // the total.
    const afterTyping = typing()
    line = afterTyping(line, input, '')
    for (const key of text) {
      line = afterTyping(line, input, key === '<' ? line[input].slice(0, -1) : line[input] + key)
    }
    // Shaping waits for the end of the input, or "1.005" would be rounded before its last key.
    line[input] = shaped(input, line[input])
  }
  return line
}

// In the fifth case the first rate finds no total and works from the amount: 100 + 13 = 113. The
// second finds 113 and keeps it: 113 / 1.06 gives 106.6, and 6.4 is left as tax.
test.each([
  ['rate=13 amount=100', ['100', '13', '13', '113']],
  ['amount=100 rate=13', ['100', '13', '13', '113']],
  ['total=1000 rate=13', ['884.96', '13', '115.04', '1000']],
  ['rate=13 total=1000', ['884.96', '13', '115.04', '1000']],
  ['amount=100 rate=13 rate=6', ['106.6', '6', '6.4', '113']],
  ['amount=100 rate=14<3', ['100', '13', '13', '113']],
  ['total=50 rate=0', ['50', '0', '', '50']],
  ['rate=0 amount=100 amount=200', ['200', '0', '', '200']],
  ['rate=13 amount=100 rate= amount=5', ['5', '', '13', '113']],
  ['rate=13 amount=100 amount=', ['', '13', '', '']],
  ['rate=3 amount=33.5', ['33.5', '3', '1.01', '34.51']],
  ['amount=1.005 rate=13.5', ['1.01', '13', '0.13', '1.14']],
  ['rate=1.5 total=101.0049', ['100', '1', '1', '101']],
])('%s', (steps, expected) => {
  const { money, taxRate, taxMoney, totalMoney } = type(steps)
  expect([money, taxRate, taxMoney, totalMoney]).toEqual(expected)
})

// Rounding starts at two decimals: "1.50" passes through fen and loses its zero, while "1.0" stays
// as typed.
test.each([
  ['1.234', '1.23'],
  ['1.236', '1.24'],
  ['1.005', '1.01'],
  ['1.50', '1.5'],
  ['1.0', '1.0'],
  ['12.', '12'],
  ['1.2.', '1.2'],
  ['元', ''],
])('the typed amount %s becomes "%s"', (typed, shown) => {
  expect(shapedAmount(typed)).toBe(shown)
})

test('a line that is left alone goes back to the fen, and a tax-free one is whole', () => {
  const line = { type: { id: 's', str: '维保' }, money: 995, taxRate: 0, taxMoney: 0, totalMoney: 995 }
  expect(storedLine(typedLine(line))).toEqual(line)
  expect(objectionTo(typedLine(line))).toBeUndefined()
  // "." holds no digit, so it counts as no amount, unlike a rate of "0", which is accepted above.
  expect(objectionTo({ ...typedLine(line), money: '.' })).toBe('请填写金额')
})
