import { expect, test } from 'vitest'
import { getGoodsCodeSearch } from '@/api/storage/common'
import { heldLines, sourcedLines, viewOf } from './pickerRows'

const rope = { id: 'rope', name: '钢丝绳', unit: '米' }

test('the lines of a form keep their quantities, and those without goods stay out of the cart', () => {
  const list = [null, { goodsCode: null, number: 1 }, { goodsCode: rope, number: 2.5 }]
  expect(heldLines({ select: { submitSource: 'name', cart: { list } } })).toMatchObject([
    { number: 2.5, renderData: { id: 'rope', number: 0, submit: '钢丝绳' } },
  ])
})

test('a line of a delivery keeps the shelf that it was picked from', () => {
  const list = [{ goodsCode: rope, number: 12.5, source: [{ id: 'row', number: 3, storeShelf: 'A区-上层' }] }]
  const [line] = sourcedLines({
    api: getGoodsCodeSearch,
    select: { submitSource: ({ id, storeShelf }) => ({ id, storeShelf }), cart: { list } },
  })
  expect(line).toMatchObject({
    number: 3,
    renderData: { id: 'row', goodsCodeId: 'rope', number: 12.5, submit: { id: 'row', storeShelf: 'A区-上层' } },
  })
})

test.each([
  [{ confirmButton: true }, {}, 'confirmButton', true, true],
  [{ confirmButton: true }, {}, 'requireConfirm', true, false],
  [{ confirmButton: true, disableCartView: true }, {}, 'confirmButton', false, false],
  [{ disableCartView: true }, { dedicatedCartConfirmButton: true }, 'requireConfirm', false, true],
  [{ enabled: false }, { dedicatedCartConfirmButton: true }, 'confirmButton', false, false],
] as const)('the bar of the cart %o with %o, by %s', (cart, extraSettings, confirmsBy, summary, confirmButton) => {
  const select = { enabled: true, cart: { enabled: true, ...cart } }
  expect(viewOf({ select, extraSettings }, confirmsBy)).toMatchObject({ summary, confirmButton })
})
