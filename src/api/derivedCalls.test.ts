import { expect, test, vi } from 'vitest'
import { showToast } from '@/utils/helpers/common'
import type { APIResult } from './createAPI'
import { needsData } from './derivedCalls'
import { isFollowing } from './writes'

vi.mock('./writes', () => ({ isFollowing: vi.fn() }))

test.each([
  ['that the user has asked for is told', false, 1],
  ['that only follows a write of another page is not', true, 0],
])('an answer without data %s', async (_, follows, times) => {
  vi.mocked(isFollowing).mockReturnValue(follows)
  const toast = vi.spyOn(showToast, 'execute').mockReset()
  const empty = { status: { success: true }, response: { code: 1 }, raw: [{ data: { data: null } }] }
  const call = Object.assign(async () => empty as unknown as APIResult<object>, { url: '/list' })
  expect((await needsData(call)()).status.success).toBe(false)
  expect(toast).toHaveBeenCalledTimes(times)
})
