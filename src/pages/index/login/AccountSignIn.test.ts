import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { shown } from '@/platform/feedback'
import { oauth } from '@/platform/oauth'
import AccountSignIn from './AccountSignIn.vue'

const isInstalled = vi.fn()

/** Taps the button of an account whose sign-in ends with the error code. Answers what the user reads. */
async function fail(account: 'apple' | 'weixin', code: number): Promise<string | undefined> {
  const refuse = () => Promise.reject(Object.assign(new Error(), { code }))
  if (account === 'weixin') oauth.weixin = { isInstalled, authorize: refuse }
  else
    oauth.apple = {
      isInstalled,
      signIn: refuse,
      signOut: () => Promise.reject(new Error()),
      getUserInfo: async () => ({}),
    }
  const wrapper = mount(AccountSignIn, { global: { plugins: [createPinia()] } })
  await flushPromises()
  await wrapper.get(`.${account}`).trigger('click')
  await flushPromises()
  return shown.toast?.text
}

test.each([
  ['weixin', -8, '请先安装微信APP'],
  ['weixin', -2, '取消授权'],
  ['weixin', -1, '授权失败'],
  ['apple', 1001, '授权失败(取消授权)'],
  ['apple', 1, '授权失败'],
] as const)('a sign-in by %s that ends with %i says why', async (account, code, text) => {
  isInstalled.mockResolvedValue(true)
  expect(await fail(account, code)).toBe(text)
})

test('WeChat may have been removed since the page was opened', async () => {
  isInstalled.mockResolvedValueOnce(true).mockResolvedValue(false)
  oauth.apple = undefined
  expect(await fail('weixin', -1)).toBe('请先安装微信 APP ')
})
