import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h } from 'vue'
import { goodsCodeRow } from '../goodsRows'
import CartFrame from './CartFrame.vue'
import CartRow from './CartRow.vue'
import { goodsCodeLook } from './rowLooks'
import { type Cart, useCart } from './useCart'

const rows = Array.from({ length: 500 }, (_, place) => goodsCodeRow({ id: `g${place}`, name: `配件${place}` }))

function show(options: Parameters<typeof useCart>[0], shownRows = rows.slice(0, 3)) {
  let cart!: Cart
  const redrawn: unknown[] = []
  const Page = {
    setup() {
      cart = useCart(options)
      const list = () => shownRows.map((row) => h(CartRow, { row, cart, look: goodsCodeLook }))
      return () => h(CartFrame, { cart, look: goodsCodeLook, summary: true }, list)
    },
  }
  const updated = function (this: { $options: { __name?: string } }) {
    redrawn.push(this.$options.__name)
  }
  const page = mount(Page, { global: { mixins: [{ updated }] } })
  return { page, cart, redrawn }
}

test('a line keeps its place when it changes and goes at 0, and the sum is exact', async () => {
  const { cart } = show({})
  const [a, b, c] = rows
  for (const [row, number] of [
    [a, 5],
    [b, 1],
    [c, 0.2],
    [a, 0.1],
    [b, 0],
  ] as const)
    await cart.change(row!, number, 0)
  expect(cart.list.map(({ renderData, number }) => [renderData.id, number])).toEqual([
    ['g0', 0.1],
    ['g2', 0.2],
  ])
  expect(cart.cartSelectedTotalNumber).toBe(0.3)
})

test('the stepper shows the quantity that an interceptor has put in the place of its own', async () => {
  const { page } = show({ valueChangeInterceptor: () => ({ value: 6 }) })
  await page.get('[aria-label="增加"]').trigger('click')
  await flushPromises()
  expect(page.get('.number-stepper').text()).toBe('6')
})

test('a step redraws the stepper of its row and the bar, and nothing else', async () => {
  const { page, redrawn } = show({ list: rows.slice(400).map((renderData) => ({ renderData, number: 1 })) }, rows)
  await flushPromises()
  redrawn.length = 0
  await page.get('[aria-label="增加"]').trigger('click')
  await flushPromises()
  expect(redrawn.filter(Boolean).sort()).toEqual(['CartStepper', 'NumberStepper'])
  expect(page.get('footer').text()).toContain('物料101种')
}, 30_000)
