import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import type { APIResult } from '@/api/createAPI'
import type { Page } from '@/platform/shell'
import { pickUntilWritten } from './pickUntilWritten'

test('what was picked is still chosen after a failure, until it is written or given up', async () => {
  const answers = [false, false, true]
  const write = vi.fn(async () => ({ status: { success: answers.shift() } }) as APIResult<unknown>)
  const pick = vi.fn(async (chosen: string[] = []) => [...chosen, 'one more'])
  expect(await pickUntilWritten(undefined, pick, write)).toBe(true)
  expect(write.mock.lastCall).toEqual([['one more', 'one more', 'one more']])

  write.mockClear()
  expect(await pickUntilWritten(undefined, async () => undefined, write)).toBe(false)
  expect(await pickUntilWritten(undefined, async () => [], write)).toBe(false)
  expect(write).not.toHaveBeenCalled()
})

test('whoever leaves before the failure comes is asked again once they are back, and asked nothing else', async () => {
  const page = reactive({ isInSight: false, writes: new Set(), backHandlers: new Set(['another list']) })
  const pick = vi.fn(async (chosen?: string[]) => (chosen ? undefined : ['one']))
  const write = async () => ({ status: { success: false } }) as APIResult<unknown>
  void pickUntilWritten(page as unknown as Page, pick, write)
  await flushPromises()
  expect(pick).toHaveBeenCalledTimes(1)
  page.isInSight = true
  await flushPromises()
  expect(pick).toHaveBeenCalledTimes(1)
  page.backHandlers.clear()
  await flushPromises()
  expect(pick).toHaveBeenLastCalledWith(['one'])
})
