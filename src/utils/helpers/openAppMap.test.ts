/*
 * Follows which map addresses are tried and what the user is told, with the app launcher and the
 * toast mocked. Each test sets `installed` to the schemes that the launcher answers with true,
 * then reads the recorded calls back as parsed addresses.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openApp } from '@/platform/apps'
import { plainToast } from '@/platform/feedback'
import { openAppMap } from './openAppMap'

vi.mock('@/platform/apps', () => ({ openApp: vi.fn() }))
vi.mock('@/platform/feedback', () => ({ plainToast: vi.fn() }))

const place = { lat: 30.2741, lng: 120.1302, plot: 'A&B 花园', elePosition: '1幢', address: '' }
let installed: string[] = []

beforeEach(() => {
  vi.clearAllMocks()
  // Reads `installed` at the time of the call, so a test can still set it after this hook has run.
  vi.mocked(openApp).mockImplementation(async (address) => installed.some((scheme) => address.startsWith(scheme)))
})

const addresses = () => vi.mocked(openApp).mock.calls.map(([address]) => new URL(address))

test('the preferred map app shows the place, its name whole', async () => {
  installed = ['androidamap:', 'baidumap:']
  expect(await openAppMap(place)).toBe(true)
  // A first success ends the search, so the second app isn't asked.
  expect(addresses()).toHaveLength(1)
  expect(Object.fromEntries(addresses()[0]!.searchParams)).toMatchObject({
    poiname: 'A&B 花园',
    lat: '30.2741',
    lon: '120.1302',
  })
})

test('the other one helps out', async () => {
  installed = ['baidumap:']
  expect(await openAppMap(place)).toBe(true)
  // Index 1 is the second attempt, after the first was refused. The empty `address` gives way to
  // the default content.
  expect(Object.fromEntries(addresses()[1]!.searchParams)).toMatchObject({
    location: '30.2741,120.1302',
    title: 'A&B 花园 1幢',
    content: '电梯位置',
  })
})

// A zero coordinate counts as missing, and '30&dev=1' becomes NaN, so it can't add a parameter to
// the address.
test.each([
  ['no map app', place, '导航失败，未安装高德地图或百度地图APP！'],
  ['no position', { plot: '翠湖花园' }, '暂无经纬度信息'],
  ['half a position', { ...place, lng: 0 }, '暂无经纬度信息'],
  ['no number', { ...place, lat: '30&dev=1' }, '暂无经纬度信息'],
])('%s: the user reads why', async (_case, where, reason) => {
  installed = []
  expect(await openAppMap(where)).toBe(false)
  expect(vi.mocked(plainToast).mock.calls).toEqual([[reason]])
})
