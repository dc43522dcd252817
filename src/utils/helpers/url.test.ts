import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Server } from '../environments'
import { getFullURL, openExternalURL, tryConvertURLScheme } from './url'

const { device } = vi.hoisted(() => ({ device: { ios: false } }))

vi.mock('../environments', async (original) => ({ ...(await original<object>()), Device: device }))
vi.mock('@/config/settings', async (original) => {
  const { settings } = await original<{ settings: object }>()
  const shops = {
    first: { domains: ['shop.example', 'mall.example'], scheme: 'firstapp' },
    second: { domains: ['second.example'], scheme: 'secondapp' },
    third: { domains: ['third.example'], iosScheme: 'thirdios', androidScheme: 'thirdandroid' },
  }
  return { settings: { ...settings, shops } }
})

const opened: HTMLAnchorElement[] = []
beforeEach(() => {
  device.ios = false
  opened.length = 0
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    opened.push(this)
  })
})
afterEach(() => vi.restoreAllMocks())

test('a path of the server gets its address, everything else stays', () => {
  expect(getFullURL('/upload/a.png')).toBe(`${Server.origin}/upload/a.png`)
  for (const url of ['blob:a#b.png', 'https://example.com/a', '', undefined]) expect(getFullURL(url)).toBe(url)
})

test('links to a shop open in its own app', () => {
  expect(tryConvertURLScheme('https://item.mall.example/1?a=b')).toBe('firstapp://item.mall.example/1?a=b')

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

  for (const url of ['https://notshop.example', 'https://shop.example.evil.example', 'https://a.example/shop.example'])
    expect(tryConvertURLScheme(url)).toBeUndefined()
})

test.each([
  ['https://example.com/a?b#c', 'https://example.com/a?b#c'],
  ['www.example.com:8080/a', 'http://www.example.com:8080/a'],
  ['tel:110', 'tel:110'],
  ['javascript:alert(1)', undefined],
  [' JavaScript:alert(1)', undefined],
  ['java\nscript:alert(1)', undefined],
  ['data:text/html,<script>', undefined],
  ['blob:https://example.com/1', undefined],
  ['file:///etc/passwd', undefined],
  ['', undefined],
])('opening "%s" outside the app leads to %s', (url, address) => {
  openExternalURL(url)
  expect(opened.map(({ href }) => href)).toEqual(address ? [address] : [])
  for (const link of opened) expect(link.rel).toBe('noopener')
})
