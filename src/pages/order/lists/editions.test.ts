/*
 * Checks what sets the three order lists apart: the tags an order gets, and the request their
 * filters produce. The first test joins status and marks into one text, the second runs default
 * and chosen values through `convert2Request`.
 */
import { expect, test } from 'vitest'
import type { OrderRecord } from '@/api/order/records'
import { defaultValueOf } from '@/components/form/FormItems/fields'
import { OrderInspectResult as Result } from '@/utils/enums/order/inspect'
import { OrderInspectChangeHistoryStatus as Change } from '@/utils/enums/order/inspectChange'
import { OrderRepairReportStatus } from '@/utils/enums/order/repair'
import { convert2Request } from '@/utils/helpers/convert2Request'
import { inspections, maintenances, type OrderListEdition, repairs } from './editions'

/**
 * Signed and with a photo, so neither 'unsigned' nor 'noSheet' adds a mark to the rows using it.
 */
const complete = { wysign: 1, image: { gdList: [{ id: 'photo' }] } }
const changes = (...states: { id: string; str: string }[]) => states.map((status) => ({ id: 'c', status }))

// The title is also the expected text. A leading '|' means no status: the last inspection has no
// `endTime`.
test.each<[string, OrderListEdition, Omit<OrderRecord, 'id'>]>([
  ['超期保养|无单 |未签字|超期', maintenances, { endTime: 0, wbExceed: 1 }],
  ['保养已完成|更换配件|超期', maintenances, { ...complete, endTime: 5, wbExceed: 1, isParts: 1 }],
  ['正在维修|超期', repairs, { ...complete, endTime: 0, wbExceed: 1 }],
  ['待出发', repairs, { ...complete, endTime: 5, status: OrderRepairReportStatus.waiting_go }],
  ['巡查已完成|差|待整改', inspections, { endTime: 5, status: Result.bad }],
  [
    '正在巡查|差|整改已通过',
    inspections,
    { endTime: 0, status: Result.bad, changeHistory: changes(Change.denied, Change.agreed) },
  ],
  ['|优|位置异常', inspections, { status: Result.good, gpsAbnormal: 1 }],
])('%s', (tags, edition, fields) => {
  const order = { id: 'o', ...fields }
  expect([edition.status(order), ...edition.marks(order)].map((tag) => tag?.str).join('|')).toBe(tags)
})

function confirmed({ filter }: OrderListEdition, chosen: object) {
  // Each row contributes its default, and `chosen` then overrides by `prop`.
  const defaults = Object.fromEntries(filter.map((row) => [row.prop, defaultValueOf(row)]))
  return convert2Request({ ...defaults, ...chosen }, filter)
}

test('a confirmed filter sends its empty rows too, and the two lists name the photo in their own ways', () => {
  const photo = { 'image.gdList': { id: '1' } }
  // Untouched rows such as `wysign` aren't listed: `toEqual` treats an undefined field as absent.
  const empty = {
    elevator: { wygroup: null, plot: null, info: { type: { id: [] }, position: null } },
    'inTime-min': null,
    'inTime-max': null,
    'endTime-min': null,
    'endTime-max': null,
    completeStatus: '',
  }
  expect(confirmed(maintenances, photo)).toEqual({ ...empty, image: { gdList: '1' } })
  // The repair list keeps 'image.gdList' as one key where maintenance nests it, and the chosen id
  // 0 must survive as a value.
  expect(confirmed(repairs, { ...photo, isOrderStatus: { id: 0 } })).toEqual({
    ...empty,
    'image.gdList': '1',
    isOrderStatus: 0,
  })
})
