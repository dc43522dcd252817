/*
 * Runs the same chosen type through both lookups, since they differ when there is no path and at
 * 维保 itself.
 */
import { expect, test } from 'vitest'
import { BillTypes } from './bill'
import { displayedType, effectiveType } from './effectiveType'

const { sale, videru, maintain, repair } = BillTypes
const own = { id: 'own' }

test.each([
  ['a type below a fixed root', { ...own, top: [sale, own] }, sale, sale],
  ['维保 itself', { ...videru, top: [videru] }, videru, maintain],
  ['a type two levels below 维保', { ...own, top: [videru, repair, own] }, repair, repair],
  ['a fixed type without a path', sale, sale, undefined],
  ["the company's own root", { ...own, top: [own] }, undefined, undefined],
  ['no type', null, undefined, undefined],
])('%s, in a form and on an information page', (_, chosen, effective, displayed) => {
  // `toBe` compares by identity, so the lookup must return the very entry of `BillTypes`, not an
  // equal copy.
  expect(effectiveType(BillTypes, chosen)).toBe(effective)
  expect(displayedType(BillTypes, chosen)).toBe(displayed)
})
