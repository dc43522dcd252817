import { nextTick, onScopeDispose, reactive } from 'vue'
import { checkPermissions } from '@/api/common'
import { type Page, tryUsePage } from '@/platform/shell'

/** The server's paths of the actions, or special rights, under the names by which the page asks for them. */
export type PermissionMap = Record<string, string>

/** Undefined until the server has answered. */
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
    const keys = new Set(asking.flatMap(({ map }) => Object.values(map)))
    const request = ++lastRequest
    const answer = await checkPermissions(...keys)
    // Pages are opened in machine rooms, and their buttons would stay locked in the open air.
    if (!answer && hosts.size > 0) addEventListener('online', askSoon, { once: true })
    if (!answer || request < lastApplied) return

    lastApplied = request
    for (const { map, flags } of asking) {
      for (const [alias, key] of Object.entries(map)) flags[alias] = answer[key] ?? false
    }
  }

  /** Whoever joins in the same render cycle is asked for together. */
  function askSoon() {
    if (!isWaiting) void nextTick(update)
    isWaiting = true
  }

  function join(host: Host) {
    hosts.add(host)
    askSoon()
    return () => {
      hosts.delete(host)
      if (hosts.size === 0) removeEventListener('online', askSoon)
    }
  }

  return { join, askSoon }
}
