import { expect, test, vi } from 'vitest'
import { beginWith } from '@/utils/helpers/callContext'
import { showToast } from '@/utils/helpers/common'
import type { APIResult } from './createAPI'
import { needsData } from './derivedCalls'

test.each([
  ['that the user has asked for is told', false, 1],
  ['that only follows a write of another page is not', true, 0],
])('an answer without data %s', async (_, isFollowing, times) => {
  const toast = vi.spyOn(showToast, 'execute').mockReset()
  const empty = { status: { success: true }, response: { code: 1 }, raw: [{ data: { data: null } }] }
  const call = Object.assign(async () => empty as unknown as APIResult<object>, { url: '/list' })
  expect((await beginWith({ isFollowing }, needsData(call))).status.success).toBe(false)
  expect(toast).toHaveBeenCalledTimes(times)
})
