import { nextTick, onScopeDispose, reactive } from 'vue'
import { presets } from '@/api/autoConfig'
import { checkPermissions } from '@/api/common'
import { succeeded } from '@/api/createAPI'
import { untilAnswered } from '@/api/untilAnswered'
import { type Page, tryUsePage } from '@/platform/shell'

/** The server's paths of the actions, or special rights, under the names by which the page asks for them. */
export type PermissionMap = Record<string, string>

/** Undefined until the server has answered: show no text then that denies the right. */
type PermissionFlags<Map extends PermissionMap> = { readonly [Alias in keyof Map]?: boolean }

interface Host {
  map: PermissionMap
  flags: Record<string, boolean>
}

const registries = new WeakMap<Page, ReturnType<typeof createRegistry>>()

/**
 * Which of the actions the signed-in staff member may take. A page asks once for itself and all components in it, and
 * again when a component joins. Outside of pages the flags stay unknown.
 */
export function permissionFlags<Map extends PermissionMap>(map: Map): PermissionFlags<Map> {
  const host: Host = { map, flags: reactive({}) }
  const page = tryUsePage()
  if (page) {
    const registry = registries.get(page) ?? createRegistry()
    registries.set(page, registry)
    onScopeDispose(registry.join(host))
  }
  return host.flags as PermissionFlags<Map>
}

/**
 * For a tap whose answer to the user depends on a right that isn't known yet: asks at once and aloud. Nothing when the
 * server stays silent.
 */
export async function askPermissionsNow<Map extends PermissionMap>(
  map: Map,
): Promise<PermissionFlags<Map> | undefined> {
  const result = await checkPermissions(Object.values(map), presets.silentSuccess)
  return succeeded(result) ? flagsOf(map, result.response.data) : undefined
}

function flagsOf<Map extends PermissionMap>(map: Map, answer: Record<string, boolean> = {}) {
  const flags = Object.entries(map).map(([alias, key]) => [alias, answer[key] ?? false])
  return Object.fromEntries(flags) as { [Alias in keyof Map]: boolean }
}

/** For a page that stays open for long: its flags keep their values until the new answer is there. */
export function askPermissionsAgain(page: Page): void {
  registries.get(page)?.askSoon()
}

function createRegistry() {
  const hosts = new Set<Host>()
  let isWaiting = false
  let lastRequest = 0
  let lastApplied = 0

  async function update() {
    isWaiting = false
    const asking = [...hosts]
    const keys = [...new Set(asking.flatMap(({ map }) => Object.values(map)))]
    if (keys.length === 0) return
    const request = ++lastRequest
    const result = await untilAnswered(
      () => checkPermissions(keys, false),
      () => hosts.size > 0 && request === lastRequest,
    )
    if (!succeeded(result) || request < lastApplied) return

    lastApplied = request
    for (const { map, flags } of asking) Object.assign(flags, flagsOf(map, result.response.data))
  }

  /** Whoever joins in the same render cycle is asked for together. */
  function askSoon() {
    if (!isWaiting) void nextTick(update)
    isWaiting = true
  }

  function join(host: Host) {
    hosts.add(host)
    askSoon()
    return () => hosts.delete(host)
  }

  return { join, askSoon }
}
