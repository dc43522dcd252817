import { expect, test } from 'vitest'
import type { GoodsCodeLine, SheetRecord } from '@/api/storage/sheet'
import { StorageApplysheetStatus as request } from '@/utils/enums/storage/applysheet'
import { StorageOffersheetStatus as quotation } from '@/utils/enums/storage/offersheet'
import { type ActionRule, informedStaff, quotationActions, requestActions } from './actions'

const person = (id: string) => ({ id, str: id })
const withLine = (line: Partial<GoodsCodeLine>) => ({ goodsCodeList: [{ id: 'line', ...line }] })
const moved = (way: string) => withLine({ relevancy: { [way]: { log: [{ id: 'log' }] } } })
const copiedByRule = { send: { currentState: { type: 'condition' } } }

const sheet: SheetRecord = {
  id: 'sheet',
  staff: person('author'),
  approval: { currentState: { history: [person('first'), null, person('last')], staff: [person('due')] } },
  send: { currentState: { type: 'common', history: [person('copied')] } },
}

function offered(rule: ActionRule, status: { id: string }, user: string, more: object): string {
  const actions = Object.entries(rule({ ...sheet, status, ...more }, user))
  return actions.flatMap(([name, isOffered]) => (isOffered ? name : [])).join(' ')
}

test.each([
  ['pending', 'author', {}, 'cancel'],
  ['pending', 'due', {}, 'decide'],
  ['pending', 'last', {}, ''],
  ['pending', 'first', withLine({ unknown: { info: {} }, goodsCode: { id: 'mapped' } }), 'unknown'],
  ['agreed', 'last', withLine({ unknown: { info: {} } }), 'cancel send'],
  ['agreed', 'first', {}, 'send'],
  ['agreed', 'copied', {}, ''],
  ['agreed', 'author', moved('outstore'), 'send'],
  ['agreed', 'author', { ...moved('instore'), ...copiedByRule }, ''],
  ['refused', 'author', {}, ''],
  ['canceled', 'due', {}, ''],
] as const)('a request that is %s offers %s, with %j: "%s"', (status, user, more, expected) => {
  expect(offered(requestActions, request[status], user, more)).toBe(expected)
})

test.each([
  ['pending', 'author', {}, 'cancel addFile'],
  ['pending', 'due', {}, 'decide addFile'],
  ['clientAgreed', 'first', {}, 'send addFile customerProcess'],
  ['clientAgreed', 'copied', {}, ''],
  ['customerAgreed', 'last', moved('outstore'), 'cancel send addFile'],
  ['customerAgreed', 'author', { ...moved('delivery'), ...copiedByRule }, 'addFile'],
  ['customerRefused', 'author', {}, 'send resubmit addFile'],
  ['clientRefused', 'author', {}, 'resubmit addFile'],
  ['canceled', 'last', {}, 'addFile'],
] as const)('a quotation that is %s offers %s, with %j: "%s"', (status, user, more, expected) => {
  expect(offered(quotationActions, quotation[status], user, more)).toBe(expected)
})

test('nobody who knows the sheet is sent a copy', () => {
  expect(informedStaff(sheet)).toEqual(['author', 'first', 'last', 'due', 'copied'])
})
