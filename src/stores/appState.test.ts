import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { relaunch } from '@/platform/shell'
import { AppIndexPagePath } from '@/utils/environments'
import { useLaunchSequenceStore } from './launchSequence'
import { usePageStyleConfigStore } from './pageStyleConfig'
import { useSelfUpdateStore } from './selfUpdate'
import { useSystemStore } from './system'

const { device, pages } = vi.hoisted(() => ({ device: { ios: false }, pages: [] as { route: string }[] }))

vi.mock('@/platform/shell', () => ({ openPages: () => pages, relaunch: vi.fn() }))
vi.mock('@/utils/environments', async (original) => ({ ...(await original<object>()), Device: device }))

beforeEach(() => {
  setActivePinia(createPinia())
})

test('the unread count never falls below 0', () => {
  const system = useSystemStore()
  system.increaseUnreadCount()
  system.decreaseUnreadCount()
  system.decreaseUnreadCount()
  expect(system.unreadCount).toBe(0)
  system.updateUnreadCount(-5)
  expect(system.unreadCount).toBe(0)
})

test.each([
  ['added at the end', 'fontSizeAdd', 6, 6, 'text-xxl'],
  ['taken at the start', 'fontSizeSub', 0, 0, 'text-xxs'],
  ['a broken number', 'fontSizeAdd', 1.7, 2, 'text-sm'],
] as const)('font size: %s', (_name, action, shownIndex, index, fontSize) => {
  const style = usePageStyleConfigStore()
  style[action](shownIndex)
  expect([style.fontSizeIndex, style.fontSize]).toEqual([index, fontSize])
})

test.each([
  { ios: true, route: AppIndexPagePath.slice(1), relaunches: false },
  { ios: true, route: 'pages/index/login/index', relaunches: true },
  { ios: false, route: AppIndexPagePath.slice(1), relaunches: true },
])('going home: $ios, $route', ({ ios, route, relaunches }) => {
  vi.mocked(relaunch).mockClear()
  device.ios = ios
  pages[0] = { route }
  const launchSequence = useLaunchSequenceStore()
  launchSequence.gotoIndex()
  expect(vi.mocked(relaunch).mock.calls).toEqual(relaunches ? [[{ url: AppIndexPagePath }]] : [])
  expect([launchSequence.launching, launchSequence.completed]).toEqual([relaunches, !relaunches])
})

test('a late report of the download does not undo the installation', () => {
  const update = useSelfUpdateStore()
  update.updateRenderState({ step: 'downloading', data: { percentage: 99 } })
  update.updateRenderState({ step: 'installing' })
  update.updateRenderState({ step: 'downloading', data: { percentage: 100 } })
  expect(update.renderState).toEqual({ step: 'installing' })
  update.updateRenderState()
  expect(update.renderState).toBeUndefined()
})
