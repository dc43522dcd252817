import { pixelRatio, system } from './system'

declare global {
  interface Navigator {
    /** In gigabytes, where the browser tells */
    deviceMemory?: number
  }
}

const permissions: PermissionName[] = ['geolocation', 'camera', 'microphone', 'notifications']

/** What the phone tells about itself, for the people who help its user. */
export async function phoneReport() {
  const { connection, deviceMemory } = navigator
  return {
    getSystemInfo: { ...system, language: navigator.language, userAgent: navigator.userAgent },
    getDeviceInfo: {
      screen: `${screen.width}×${screen.height}`,
      pixelRatio: pixelRatio(),
      processors: navigator.hardwareConcurrency,
      memory: deviceMemory,
    },
    getAppAuthorizeSetting: await permissionStates(),
    getNetworkType: { online: navigator.onLine, type: connection?.type ?? connection?.effectiveType },
  }
}

/** By name, as far as the browser tells. */
async function permissionStates(): Promise<Record<string, string> | undefined> {
  if (!navigator.permissions) return undefined
  const states: Record<string, string> = {}
  for (const name of permissions) {
    try {
      states[name] = (await navigator.permissions.query({ name })).state
    } catch {
      // Not every browser knows each of them.
    }
  }
  return states
}
