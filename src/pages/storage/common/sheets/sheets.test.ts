import { expect, test } from 'vitest'
import { getGoodsCodeSearch as api } from '@/api/storage/common'
import type { SheetKind, SheetLine } from '@/api/storage/relevancy'
import type { SheetPickerConfig } from '@/features/relevancy/sheetLinks'
import { lineChoice } from './sheetChoice'
import { type ShownLine, shownLine } from './sheetKinds'

const rope = { id: 'rope', name: '钢丝绳', unit: '米' }
const line: SheetLine = { id: 'l1', goodsCode: rope, number: 25, sellPrice: 1000, installPrice: 250, totalPrice: 3125 }
const unknown: SheetLine = { id: 'l2', number: 10 }
const sheet = { id: 's1', staff: { id: 'li', str: '李明' }, inTime: 99, goodsCodeList: [line, unknown] }

test('the choice outlives reloads, keeps what the opener brought and leaves out what is at 0', () => {
  const brought = { id: 'l9', applysheet: { id: 's9', goodsCode: { id: 'lock' } }, number: 1 }
  const choice = lineChoice('applysheet', [brought])
  choice.meet(sheet)
  choice.set(line, 1.5)
  choice.set(unknown, 1)
  choice.meet(sheet)
  const applysheet = { id: 's1', staff: sheet.staff, number: 2.5, goodsCode: rope, inTime: 99 }
  expect(choice.selected()).toEqual([
    { id: 'lock', list: [brought] },
    { id: 'rope', list: [{ id: 'l1', applysheet, number: 1.5 }] },
  ])

  choice.set(line, 0)
  expect(choice.selected()).toEqual([{ id: 'lock', list: [brought] }])
})

const delivered = { ...line, relevancy: { delivery: { log: [{ goodsCode: { id: 'other' } }] } } }
const tag = (str: string) => [expect.objectContaining({ str })]

test.each<[SheetKind, Partial<SheetPickerConfig>, SheetLine, Partial<ShownLine>]>([
  ['applysheet', {}, line, { hasStepper: false, tags: tag('当前库房没有库存'), quantity: '申请数量：2.5 米' }],
  ['applysheet', { ignoreStorage: true }, line, { hasStepper: true, tags: [] }],
  ['applysheet', { ignoreStorage: true }, unknown, { hasStepper: false, name: '暂无', quantity: '申请数量：1' }],
  ['procurementsheet', {}, line, { hasStepper: true, tags: [] }],
  ['procurementsheet', { disabledGoodsCode: ['rope'] }, line, { hasStepper: false, tags: tag('入库单中已存在') }],
  ['offersheet', {}, line, { hasStepper: false, name: '[物料原名]钢丝绳', quantity: '2.5 米 x 12.50 元 = 31.25 元' }],
  ['offersheet', {}, delivered, { isConverted: true, tags: tag('该物料已流转成其它物料类型') }],
  ['offersheet', { formGoods: { id: 'other' } }, delivered, { isConverted: false, tags: [] }],
  [
    'offersheet',
    { multiple: true, ignoreStorage: true },
    delivered,
    { hasStepper: true, isConverted: true, quantity: undefined },
  ],
])('a line of %s with %o', (kind, config, given, shown) => {
  expect(shownLine(kind, { api, ...config }, given, true)).toMatchObject(shown)
})

test('without the right no price of a quotation is shown', () => {
  expect(shownLine('offersheet', { api }, line).quantity).toBe('2.5 米 x **** = ****')
})
