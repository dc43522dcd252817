import { expect, test } from 'vitest'
import type { OrderRecord, OrderTypeId } from '@/api/order/records'
import { OrderMaintainStatus as Maintain } from '@/utils/enums/order/maintain'
import { OrderRepairStatus as Repair, OrderRepairReportStatus as Report } from '@/utils/enums/order/repair'
import { orderActionOf, startQuestion } from './orderActions'

const mine = (status: { id: string; str: string }) => ({ logs: { me: { status } } })
const reported = { report: { type: 'wy' }, status: Report.waiting_go }

test.each<[string, OrderTypeId, Partial<OrderRecord> | undefined, string, string?]>([
  ['no order', 'inspect', undefined, '开始巡查'],
  ["a colleague's", 'maintain', {}, '加入保养'],
  ['own part ended, others go on', 'maintain', mine(Maintain.end), '继续保养'],
  ['left midway', 'repair', mine(Repair.pause), '继续维修'],
  ['on the way', 'repair', mine(Repair.go), '开始维修'],
  ['ended', 'maintain', { ...mine(Maintain.end), endTime: 1 }, '开始保养'],
  ['reported', 'repair', reported, '开始维修', '已报修，'],
  ['taken by the user', 'repair', { ...reported, receive: { id: 'me' } }, '开始维修', '已报修，'],
  ['taken by another', 'repair', { ...reported, receive: { id: 'li' } }, '加入维修', '有他人接单'],
  ['sent to the user', 'repair', { ...reported, manager: { wbstaff: [{ id: 'me' }] } }, '开始维修', '已报修，'],
  ['sent to another', 'repair', { ...reported, manager: { wbstaff: [{ id: 'li' }] } }, '加入维修', '指派给他人'],
  ['report dealt with', 'repair', { ...reported, status: Report.handle }, '加入维修'],
])('%s', (_name, typeId, order, text, question) => {
  const action = orderActionOf(typeId, order && { id: 'o', ...order }, 'me')
  expect(action.text).toBe(text)
  expect(action.question).toEqual(question && expect.stringContaining(question))
})

test('who had left an order that a colleague has ended starts a new one', () => {
  const paused = { id: 'o', ...mine(Maintain.pause) }
  expect(startQuestion(orderActionOf('maintain', paused, 'me'), 'exceed')).toBe('确定使用以下信息继续保养吗？')
  const action = orderActionOf('maintain', { ...paused, endTime: 1 }, 'me')
  expect(action).toEqual({ typeId: 'maintain', isNew: true, text: '开始保养' })
  expect(startQuestion(action, 'exceed')).toBe('确定使用以下信息超期保养吗？')
})
