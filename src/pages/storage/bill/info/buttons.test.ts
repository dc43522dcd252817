import { expect, test } from 'vitest'
import { buttonsOf } from './buttons'

const all = { edit: true, over: true, del: true }
const free = { id: '1', from: 'freeDeliveryAutoBuild' }

test.each([
  ['not loaded', undefined, all, []],
  ['of another origin', { id: '1', from: 'offersheet' }, all, []],
  ['open', free, all, ['edit', 'editPrice', 'over', 'delete']],
  ['quoted', { ...free, offersheetId: '7' }, all, ['edit', 'over', 'delete']],
  ['closed', { ...free, overMsg: { time: 1 } }, all, ['edit', 'editPrice', 'delete']],
  ['seen with one right', free, { over: true }, ['over']],
])('a bill that is %s', (_case, bill, rights, offered) => {
  expect(Object.entries(buttonsOf(bill, rights)).flatMap(([name, isOn]) => (isOn ? name : []))).toEqual(offered)
})
