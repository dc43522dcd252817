import { expect, test } from 'vitest'
import { OfficeApplicationTemplateTypes as types } from '@/utils/enums/office/application'
import { applicationLines, approversOf, signSteps } from './officeLines'

const at = (time: string) => new Date(`2026-06-02T${time}`).getTime() / 1000

test("today's attendance, judged at the time when it was loaded", () => {
  const log = [
    { time: at('08:21'), configTime: at('08:30'), isNormal: true },
    { time: at('11:38'), configTime: at('12:00'), isNormal: false, status: '早退' },
    { configTime: at('13:30') },
    { configTime: at('17:30') },
  ]
  expect(signSteps(log, at('14:00')).map(({ time, label }) => `${time} ${label}`)).toEqual([
    '08:21 上班打卡',
    '11:38 下班早退',
    '13:30 上班缺卡',
    '17:30 下班',
  ])
  expect(signSteps(undefined, 0)).toEqual([])
})

const day = at('00:00')
test.each([
  [types.cash, { totalPrice: 12345, items: [{ str: '差旅费' }], remark: '夜间' }, '123.45 元;差旅费 等;夜间'],
  [types.cash, { totalPrice: 10050 }, '100.5 元; 等;'],
  [types.cash, {}, '0 元; 等;'],
  [types.sign_resume, { startTime: { time: day, type: 'AM' as const } }, '2026-06-02 上午;'],
  [types.v5_ticket, { ticket: { name: '万和物业' } }, '万和物业;'],
  [{ id: 'newer than the app' }, { remark: '夜间' }, ''],
])('an application of the kind %j with %j', (type, fields, contents) => {
  const lines = applicationLines({ id: '1', types: [undefined, { str: '', type }], ...fields })
  expect(lines.map(([, content]) => content ?? '').join(';')).toBe(contents)
})

test('the approvers of the last step decide', () => {
  const people = (...names: string[]) => names.map((str) => ({ id: str, str }))
  const manager = [{ name: '王工' }, { name: '周总' }]
  expect(approversOf({ id: '1', manager, managerHistory: [people('王工'), people('李工', '赵工')] })).toBe('李工,赵工')
  expect(approversOf({ id: '1', manager, managerHistory: [] })).toBe('周总')
  expect(approversOf({ id: '1' })).toBe('')
})
