import { inject, nextTick, onScopeDispose, onUnmounted, provide, reactive } from 'vue'
import { checkPermissions } from '@/api/common'

/** The server's paths of the actions, or special rights, under the names by which the page asks for them. */
export type PermissionMap = Record<string, string>

/** Undefined until the server has answered. */
type PermissionFlags<Map extends PermissionMap> = { readonly [Alias in keyof Map]?: boolean }

interface Host {
  map: PermissionMap
  flags: Record<string, boolean>
}

type Join = (host: Host) => () => void

const joinName = '__permissions'

/**
 * Which of the actions the signed-in staff member may take. The page asks once for itself and all components in it,
 * and again when a component joins. Without a page that asks, a component's flags stay unknown.
 */
export function permissionFlags<Map extends PermissionMap>(
  map: Map,
  { isComponent = false } = {},
): PermissionFlags<Map> {
  const host: Host = { map, flags: reactive({}) }
  if (isComponent) {
    const leave = inject<Join | undefined>(joinName, undefined)?.(host)
    if (leave) onUnmounted(leave)
  } else {
    const join = createRegistry()
    provide(joinName, join)
    join(host)
  }
  return host.flags as PermissionFlags<Map>
}

function createRegistry(): Join {
  const hosts = new Set<Host>()
  let isWaiting = false
  let isGone = false
  let lastRequest = 0
  let lastApplied = 0

  async function update() {
    isWaiting = false
    const asking = [...hosts]
    const keys = new Set(asking.flatMap(({ map }) => Object.values(map)))
    const request = ++lastRequest
    const answer = await checkPermissions(...keys)
    // Pages are opened in machine rooms, and their buttons would stay locked in the open air.
    if (!answer && !isGone) addEventListener('online', askSoon, { once: true })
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
  onScopeDispose(() => {
    isGone = true
    removeEventListener('online', askSoon)
  })

  return (host) => {
    hosts.add(host)
    askSoon()
    return () => hosts.delete(host)
  }
}
