/*
 * Replaces the HTTP transport with one mock, so that permission checks run through the real call
 * layer. A transfer holds `isSuccess` and the server's reply, whose `data` names the granted
 * rights; a right that is left out or not answered must come out as refused.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { checkPermissions } from './common'

/**
 * `vi.mock` is lifted above the imports, so the function that its factory uses has to be hoisted
 * too.
 */
const { send } = vi.hoisted(() => ({ send: vi.fn() }))

vi.mock('@/platform/http', () => {
  const request = Object.assign(send, { methodName: 'request' })
  return { requestFunctions: { default: request, upload: request, upload2: request } }
})
vi.mock('@/platform/shell', () => ({}))

beforeEach(() => send.mockReset())

test('without a key nothing is asked', async () => {
  expect(await checkPermissions()).toEqual({})
  expect(send).not.toHaveBeenCalled()
})

test.each([
  ['granted', { isSuccess: true, response: { code: 1, data: { '/add': true } } }, true, true],
  ['left out', { isSuccess: true, response: { code: 1, data: {} } }, undefined, false],
  ['not answered', { isSuccess: false }, undefined, false],
])('a right that is %s', async (_name, transfer, answer, single) => {
  send.mockResolvedValue(transfer)
  expect((await checkPermissions('/add', '/edit'))?.['/add']).toBe(answer)
  expect(send.mock.lastCall![1]).toEqual({ name: 'permission', target: ['/add', '/edit'] })
  expect(await checkPermissions.single('/add')).toBe(single)
})
