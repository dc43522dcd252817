/*
 * Checks that a supplier draft has a list of contacts and a record of invoice data even if the
 * server sent neither.
 */
import { expect, test } from 'vitest'
import { asItCame, copyOf, tidy } from '@/utils/helpers/holes'
import { supplierDraft } from './drafts'

// `ticket` may come as null or as an empty list, and must leave as `{}`.
test.each([
  ['a new one', undefined, {}],
  ['null', { name: '恒驰', ticket: null }, { name: '恒驰' }],
  ['an empty list', { name: '恒驰', ticket: [] }, { name: '恒驰' }],
])('a supplier without contacts and invoice data sends them empty, each in its own shape: %s', (_, supplier, rest) => {
  const draft = copyOf(supplierDraft(tidy(supplier as object | undefined)))
  expect(asItCame(draft)).toEqual({ ...rest, linkMan: [], ticket: {} })
})
