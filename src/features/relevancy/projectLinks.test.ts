/*
 * Checks whom `customerOf` prefers for each source, and that the other party stands in when the
 * preferred one is missing.
 */
import { expect, test } from 'vitest'
import { customerOf } from './projectLinks'

const wygroup = { id: 'w', str: '万和物业' }
const customer = { id: 'c', str: '远景置业' }

test.each([
  [{ source: 'plot', wygroup, customer }, '万和物业'],
  [{ source: 'project', wygroup, customer }, '远景置业'],
  [{ source: 'custom', wygroup, customer: '散客' }, '散客'],
  [{ source: 'plot', customer }, '远景置业'],
  [{ source: 'project', wygroup }, '万和物业'],
] as const)('the customer of %j is %s', (link, name) => {
  expect(customerOf(link)).toBe(name)
})
