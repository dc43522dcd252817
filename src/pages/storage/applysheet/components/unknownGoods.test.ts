import { expect, test } from 'vitest'
import type { RequestLine } from '@/api/storage/sheet'
import { keyed } from '@/features/goods/formLines'
import { correctedBy, formItemsOf, makeUnknownGoodsCodeLine, mappingOf } from './unknownGoods'

test('the dialog edits a copy, which keeps the key and the links of the line', () => {
  const relevancy = { orderList: [{ id: 'order' }], projectList: [] }
  const line = keyed<RequestLine>({ unknown: { info: { name: '开关' } }, number: 2, remark: null, relevancy })
  const copy = makeUnknownGoodsCodeLine(line)
  copy.unknown.info.name = '按钮'
  expect(copy).toMatchObject({ __id__: line.__id__, number: 2, relevancy })
  expect(line.unknown?.info.name).toBe('开关')
})

test('mappings keep the places of their lines, and a corrected line remembers what was asked for', () => {
  const goodsCode = { id: 'goods' }
  const items = formItemsOf([
    { id: '1', goodsCode, number: 10 },
    { id: '2', unknown: { info: {} }, number: 15 },
    { id: '3', unknown: { history: [{ from: { number: 30 } }, { from: { number: 40 } }] }, goodsCode, number: 25 },
  ])
  expect(items.map(mappingOf)).toEqual([null, {}, { goodsCode: 'goods', number: 2.5 }])
  expect(items.map((item) => item?.requestNumber)).toEqual([undefined, 1.5, 3])
})

test.each([
  ['王王', '由王修正过'],
  ['王孙王', '由王、孙修正过'],
  ['孙孙王李', '由孙、王等人修正过'],
])('corrections by %s', (names, expected) => {
  expect(correctedBy([...names].map((name) => ({ staff: { id: name, str: name } })))).toBe(expected)
})
