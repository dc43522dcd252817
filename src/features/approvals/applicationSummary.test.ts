import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { OfficeApplicationStatus, OfficeApplicationTemplateTypes as types } from '@/utils/enums/office/application'
import { applicationLines, recentDay, statusLine } from './applicationSummary'

const noon = dayjs('2026-06-01T12:00')

test.each([
  [types.cash, { totalPrice: 12345, items: [{ id: '1', str: '差旅费' }], remark: '夜间' }, '123.45 元;差旅费 等;夜间'],
  [types.cash, { totalPrice: 10050 }, '100.5 元; 等;'],
  [types.cash, {}, '0 元; 等;'],
  [types.sign_resume, { startTime: { time: noon.unix(), type: 'AM' as const } }, '2026-06-01 上午;'],
  [types.v5_ticket, { ticket: { name: '万和物业' } }, '万和物业;'],
  [{ id: 'newer than the app' }, { remark: '夜间' }, ''],
])('an application of the kind %j with %j', (type, fields, contents) => {
  const group = { id: '1', str: '' }
  const lines = applicationLines({ id: '1', types: [group, { ...group, type }], ...fields })
  expect(lines.map(([, content]) => content ?? '').join(';')).toBe(contents)
})

const people = (...names: string[]) => names.map((str) => ({ id: str, str }))
const manager = people('王工', '周总')
const managerHistory = [people('王工'), people('李工', '赵工')]
const { pending, cancel } = OfficeApplicationStatus

test.each([
  [{ status: pending, manager, managerHistory }, 'all', '李工,赵工 审批中'],
  [{ status: pending, manager, managerHistory }, 'last', '赵工 审批中'],
  [{ status: pending, manager, managerHistory: [] }, 'all', '周总 审批中'],
  [{ status: pending }, 'all', '审批中'],
  [{ status: { id: 'new', str: '暂停' }, manager }, 'all', '周总'],
  [{ status: cancel, manager, cancel: { time: noon.unix() } }, 'all', '已撤销 (2026-06-01 12:00:00)'],
] as const)('status line %#', (fields, whom, text) => {
  expect(statusLine({ id: '1', ...(fields as object) }, whom).str).toBe(text)
})

test('days count by the calendar, also across a month', () => {
  const days = ['2026-06-01T00:00', '2026-05-31T00:01', '2026-05-30T23:59'].map((time) => dayjs(time).unix())
  expect([...days, 0].map((time) => recentDay(time, noon))).toEqual(['今天', '昨天', '2026-05-30', ''])
})
