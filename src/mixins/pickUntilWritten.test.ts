import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { pickUntilWritten } from './pickUntilWritten'

test('what was picked is still chosen after a failure, until it is written or given up', async () => {
  const answers = [false, false, true]
  const write = vi.fn(async () => ({ status: { success: answers.shift() } }) as APIResult<unknown>)
  const pick = vi.fn(async (chosen: string[] = []) => [...chosen, 'one more'])
  expect(await pickUntilWritten(pick, write)).toBe(true)
  expect(write.mock.lastCall).toEqual([['one more', 'one more', 'one more']])

  write.mockClear()
  expect(await pickUntilWritten(async () => undefined, write)).toBe(false)
  expect(await pickUntilWritten(async () => [], write)).toBe(false)
  expect(write).not.toHaveBeenCalled()
})
