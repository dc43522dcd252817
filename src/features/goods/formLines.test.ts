import { expect, test } from 'vitest'
import type { Goods } from '@/api/storage/common'
import { keyed, mergeCart } from './formLines'

type Line = { goodsCode?: Goods; number: number; remark?: string }

const picked = (id: string, number: number) => ({ renderData: { id, submit: { id, name: 'picked' } }, number })
const create = (goodsCode: Goods, number: number): Line => ({ goodsCode, number })
const lines = [
  keyed<Line>({ goodsCode: { id: 'rope' }, number: 2, remark: '急用' }),
  keyed<Line>({ number: 1 }),
  keyed<Line>({ goodsCode: { id: 'lock' }, number: 1, remark: '左开' }),
  keyed<Line>({ goodsCode: { id: 'oil' }, number: 5 }),
]

test('lines keep their places and notes, follow the quantities of the cart, and new goods come last', () => {
  const merged = mergeCart(lines, [picked('belt', 3), picked('lock', 1.5), picked('rope', 2)], { create })
  expect(merged).toEqual([
    lines[0],
    lines[1],
    { ...lines[2], goodsCode: { id: 'lock', name: 'picked' }, number: 1.5 },
    { __id__: expect.any(String), goodsCode: { id: 'belt', name: 'picked' }, number: 3 },
  ])
  expect(merged[0]).toBe(lines[0])
  expect(new Set(merged.map(({ __id__ }) => __id__)).size).toBe(4)
})

test('an emptied cart leaves only the unknown goods', () => {
  expect(mergeCart(lines, [], { create })).toEqual([lines[1]])
})

test('of goods that stand in two lines the cart changes the last one only', () => {
  const twice = [lines[0]!, keyed<Line>({ goodsCode: { id: 'rope' }, number: 7 })]
  const quantities = (rope: number) =>
    mergeCart(twice, [picked('rope', rope), picked('belt', 3)], { create }).map(({ number }) => number)
  expect(quantities(7)).toEqual([twice[0]!.number, 7, 3])
  expect(quantities(9)).toEqual([twice[0]!.number, 9, 3])
})
