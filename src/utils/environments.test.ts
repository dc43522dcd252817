import { beforeEach, expect, test, vi } from 'vitest'

const { system } = vi.hoisted(() => ({ system: { osName: '', osVersion: '', appVersion: '1.2.5', safeAreaBottom: 0 } }))
vi.mock('@/platform/system', () => ({ system }))

beforeEach(() => {
  vi.resetModules()
  vi.unstubAllEnvs()
})

test.each([
  ['android', 0, true, false, {}],
  ['ios', 0, false, true, { 'deviceUniqueCapability-iOSWithOutPhysicalHomeButton': false }],
  ['ios', 34, false, true, { 'deviceUniqueCapability-iOSWithOutPhysicalHomeButton': true }],
  ['harmony', 34, false, false, {}],
])('a phone with %s and %i pixels below the window', async (osName, safeAreaBottom, android, ios, classes) => {
  Object.assign(system, { osName, safeAreaBottom })
  const { Device, DeviceUniqueCapabilityTemplateClassObject, Platform } = await import('./environments')
  expect(Device).toMatchObject({ android, ios, windows: false })
  expect([`${Device}`, `${Platform}`, Platform.APP, Platform.H5]).toEqual([osName, 'APP', true, false])
  expect(DeviceUniqueCapabilityTemplateClassObject).toEqual(classes)
})

test.each([
  [{}, location.origin],
  [{ VITE_SERVER_HOSTNAME: 'app.example.com' }, 'https://app.example.com'],
  [
    { VITE_SERVER_HOSTNAME: '10.0.0.1', VITE_SERVER_PROTOCOL: 'http', VITE_SERVER_PORT: '8080' },
    'http://10.0.0.1:8080',
  ],
])('a build with %j talks to %s', async (given, origin) => {
  for (const [name, value] of Object.entries(given)) vi.stubEnv(name, value)
  const { Server, ServerRequestURL } = await import('./environments')
  expect([Server.origin, ServerRequestURL]).toEqual([origin, origin])
})
