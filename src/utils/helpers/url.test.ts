/*
 * Checks how addresses become server addresses, app links or browser actions. The device and the
 * shops are replaced with fixed ones, so the expected links depend on no real settings. The last
 * test runs the browser column of the shared table, where a tap is turned into a text to compare.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Server } from '../environments'
import { getFullURL, tryConvertURLScheme } from './url'
import { addresses, outcomeOf } from './url.cases'

/**
 * vi.mock is lifted above the imports, so the object its factory hands out must be hoisted too.
 * The rule for the third shop reads the field at each conversion, so a test can switch it midway.
 */
const { device } = vi.hoisted(() => ({ device: { ios: false } }))

vi.mock('../environments', async (original) => ({ ...(await original<object>()), Device: device }))
vi.mock('@/config/settings', async (original) => {
  const { settings } = await original<{ settings: object }>()
  // The module under test takes the shops from the settings once, when it loads, so they must be
  // in place by then.
  const shops = {
    first: { domains: ['shop.example', 'mall.example'], scheme: 'firstapp' },
    second: { domains: ['second.example'], scheme: 'secondapp' },
    third: { domains: ['third.example'], iosScheme: 'thirdios', androidScheme: 'thirdandroid' },
  }
  return { settings: { ...settings, shops } }
})

beforeEach(() => {
  device.ios = false
})

test('a path of the server gets its address, everything else stays', () => {
  expect(getFullURL('/upload/a.png')).toBe(`${Server.origin}/upload/a.png`)
  for (const url of ['blob:a#b.png', 'https://example.com/a', '', undefined]) expect(getFullURL(url)).toBe(url)
})

test('links to a shop open in its own app', () => {
  expect(outcomeOf('https://item.mall.example/1?a=b')).toBe('calls firstapp://item.mall.example/1?a=b')

  const second = new URL(tryConvertURLScheme('https://second.example/1?a=b&c')!)
  expect(second.href).toMatch(/^secondapp:\/\/virtual\?params=/)
  expect(JSON.parse(second.searchParams.get('params')!)).toMatchObject({
    des: 'getCoupon',
    url: 'https://second.example/1?a=b&c',
  })

  const third = 'https://third.example/1?a=b'
  expect(tryConvertURLScheme(third)).toBe(`thirdandroid://?h5Url=${encodeURIComponent(third)}`)
  device.ios = true
  expect(tryConvertURLScheme(third)).toBe('thirdios://third.example/1?a=b')

  const others = ['notshop.example', 'shop.example.evil.example', 'a.example/shop.example']
  // After host and port the pattern wants a slash, a question mark, a hash or the end. It meets
  // "@" after shop.example:1 and a backslash after evil.example, so it finds no host.
  const disguised = ['shop.example:1@evil.example/1', 'evil.example\\.shop.example/1']
  for (const address of [...others, ...disguised]) expect(tryConvertURLScheme(`https://${address}`)).toBeUndefined()
})

test.each(addresses)('in a browser, a tap on %j %s', (address, inBrowser) => {
  expect(outcomeOf(address)).toBe(inBrowser)
})
