import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { openScheme } from '@/platform/links'
import { Platform } from '@/utils/environments'
import MakeCall from './MakeCall.vue'

vi.mock('@/platform/links', () => ({ openScheme: vi.fn() }))
vi.mock('@/utils/environments', () => ({ Platform: {} }))

beforeEach(() => {
  vi.mocked(openScheme).mockClear()
})

test.each([
  { platform: 'APP', address: 'tel:13800138000' },
  { platform: 'H5', address: 'tel://13800138000' },
  { platform: 'H5_WEIXIN', address: 'tel://13800138000' },
  { platform: 'MP_WEIXIN', address: undefined },
])('a tap on the number calls $address on $platform', async ({ platform, address }) => {
  Object.assign(Platform, { APP: false, H5: false, H5_WEIXIN: false, [platform]: true })
  const openRow = vi.fn()
  const row = mount(
    { components: { MakeCall }, template: '<p @click="open"><MakeCall tel="*138-0013 8000#" /></p>' },
    {
      global: { mocks: { open: openRow } },
    },
  )
  expect(row.text()).toBe('*138-0013 8000#')
  expect(row.find('.iconfont').exists()).toBe(Boolean(address))

  await row.get('p > *').trigger('click')
  expect(vi.mocked(openScheme).mock.calls).toEqual(address ? [[address]] : [])
  expect(openRow).toHaveBeenCalledTimes(address ? 0 : 1)
})

test.each(['', null, undefined])('without a number (%j) nothing shows, not even content of its own', (tel) => {
  expect(mount(MakeCall, { props: { tel }, slots: { default: '联系电话' } }).text()).toBe('')
})
