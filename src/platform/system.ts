import { settings } from '@/config/settings'

/** How each system names itself and its version in the browser's description of itself */
const systems: [name: string, version: RegExp][] = [
  ['android', /Android ?([\d.]*)/],
  ['ios', /(?:iPhone|iPad|iPod).*? OS ([\d_]+)/],
  ['windows', /Windows NT ([\d.]+)/],
  ['macos', /Mac OS X ([\d_.]+)/],
  ['linux', /Linux()/],
]

export function readUserAgent(agent: string, touchPoints = 0): { name: string; version: string } {
  for (const [name, pattern] of systems) {
    const version = agent.match(pattern)?.[1]?.replace(/_/g, '.')
    if (version === undefined) continue
    // Tablets of this maker pass for its computers, which have no touch screen.
    if (name === 'macos' && touchPoints > 1)
      return { name: 'ios', version: agent.match(/Version\/([\d.]+)/)?.[1] ?? '' }
    return { name, version }
  }
  return { name: '', version: '' }
}

const found = readUserAgent(navigator.userAgent, navigator.maxTouchPoints)

export const system = {
  osName: settings.osName || found.name,
  osVersion: found.version,
  appVersion: settings.version,
  safeAreaBottom: measureSafeAreaBottom(),
}

/** Changes when the window moves to another screen. */
export function pixelRatio(): number {
  return window.devicePixelRatio || 1
}

/** Only styles know it. */
function measureSafeAreaBottom(): number {
  const probe = document.createElement('div')
  probe.style.cssText = 'position: fixed; padding-bottom: env(safe-area-inset-bottom)'
  document.documentElement.append(probe)
  const inset = Number.parseFloat(getComputedStyle(probe).paddingBottom) || 0
  probe.remove()
  return inset
}
