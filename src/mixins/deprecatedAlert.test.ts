/*
 * Repeated messages reach `warn` once: of four calls, the first and the third bring a new text.
 */
import { expect, test, vi } from 'vitest'
import { warn } from '@/utils/log'
import { deprecatedAlert } from './deprecatedAlert'

vi.mock('@/utils/log', () => ({ warn: vi.fn() }))

test('each message is written once, however many components send it', () => {
  for (const message of ['旧列表', '旧列表', '旧表单', '旧列表']) deprecatedAlert(message)
  expect(vi.mocked(warn).mock.calls).toEqual([['旧列表'], ['旧表单']])
})
