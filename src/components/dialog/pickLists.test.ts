/*
 * Checks that neither maker of data sources hands the search words on to the request.
 */
import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { askedAhead, askedOnce } from './pickLists'

type Call = () => Promise<APIResult<object[]>>

test.each([
  ['once', (call: Call) => askedOnce(call).dataSource],
  ['ahead', askedAhead],
])('a list that is asked for %s comes whole, whatever has been typed into it', async (_when, listOf) => {
  const call = vi.fn(async (_search?: object) => ({ status: { success: false } }) as APIResult<object[]>)
  const dataSource = listOf(call) as (search: object) => Promise<unknown>
  await dataSource({ keywords: '' })
  await dataSource({ keywords: '蓝湾' })
  // Each inner list holds the arguments of one call: two searches, two requests, both without
  // arguments.
  expect(call.mock.calls).toEqual([[], []])
})
