import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { amountInCalendar, amountInList, editCopyOf, marksOf, requestOf, totalsOf } from './memos'

const date = dayjs('2024-03-05').unix()

test.each([
  [1250, '1', '+12.5', '+12.5'],
  [999, 2, '-9.99', '-9.99'],
  [undefined, '1', '+0', '+'],
  [0, '2', '-0', '-0'],
  [1, '', undefined, '0.01'],
])('%s fen of the type %j read %s in the calendar and %s in the list', (money, moneyType, inCalendar, inList) => {
  const memo = { id: 'm', money, moneyType }
  expect([amountInCalendar(memo).text, amountInList(memo).text]).toEqual([inCalendar, inList])
})

test('a memo without a direction adds to neither total', () => {
  const memos = [
    { id: 'a', money: 10, moneyType: '1' },
    { id: 'b', money: '20', moneyType: 1 },
    { id: 'c', money: 999, moneyType: '2' },
    { id: 'd', money: 500 },
  ]
  expect(totalsOf(memos)).toEqual({ inMoney: 30, outMoney: 999 })
})

test.each([
  [
    { money: 1250, moneyType: 2 },
    { money: 12.5, moneyType: '2' },
  ],
  [
    { money: 0, moneyType: '1' },
    { money: 0, moneyType: '1' },
  ],
  [{ moneyType: '9' }, { money: '' }],
])('the untouched memo %j is written as %j', (loaded, written) => {
  expect(requestOf(editCopyOf({ id: 'm', content: '停车', date, ...loaded }))).toStrictEqual({
    id: 'm',
    content: '停车',
    project: '',
    date: '2024-03-05',
    ...written,
  })
})

test('the days of a month come as a list or by keys', () => {
  const marked = { date, alarm: 0, remind: '2' }
  const plain = { date: date + 86400, alarm: false, remind: '' }
  const marks = [
    { date: '2024-03-05', dots: ['blue'] },
    { date: '2024-03-06', dots: [] },
  ]
  expect(marksOf([marked, plain])).toEqual(marks)
  expect(marksOf({ a: marked, b: undefined, c: plain })).toEqual(marks)
})
