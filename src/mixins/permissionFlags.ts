import { nextTick, onScopeDispose, reactive, toRef } from 'vue'
import { presets } from '@/api/autoConfig'
import { checkPermissions } from '@/api/common'
import { succeeded } from '@/api/createAPI'
import { untilAnswered } from '@/api/untilAnswered'
import { type Page, tryUsePage } from '@/platform/shell'
import { perSignIn } from '@/utils/helpers/perSignIn'

/** The server's paths of the actions, or special rights, under the names by which the page asks for them. */
export type PermissionMap = Record<string, string>

/** Undefined until the server has spoken of it: show no text then that denies the right. */
type PermissionFlags<Map extends PermissionMap> = { readonly [Alias in keyof Map]?: boolean }

const registries = new WeakMap<Page, ReturnType<typeof createRegistry>>()

/** What the server has last said, by path. Pages begin with it, and ask anew. */
const rightsOfUser = perSignIn(() => reactive<Record<string, boolean>>({}))

/**
 * Which of the actions the signed-in staff member may take. A page asks once for itself and all components in it, and
 * again when a component joins. Outside of pages the flags stay unknown.
 */
export function permissionFlags<Map extends PermissionMap>(map: Map): PermissionFlags<Map> {
  const page = tryUsePage()
  if (!page) return {} as PermissionFlags<Map>
  const registry = registries.get(page) ?? createRegistry()
  registries.set(page, registry)
  onScopeDispose(registry.join(map))
  const rights = rightsOfUser()
  const flags: object = mapped(map, (key) => toRef(rights, key))
  return reactive(flags) as PermissionFlags<Map>
}

const mapped = <Value>(map: PermissionMap, flagOf: (key: string) => Value) =>
  Object.fromEntries(Object.entries(map).map(([alias, key]) => [alias, flagOf(key)]))

/**
 * For a tap whose answer to the user depends on a right that isn't known yet: asks at once and aloud. Nothing when the
 * server stays silent.
 */
export async function askPermissionsNow<Map extends PermissionMap>(
  map: Map,
): Promise<PermissionFlags<Map> | undefined> {
  const result = await checkPermissions(Object.values(map), presets.silentSuccess)
  if (!succeeded(result)) return undefined
  return mapped(map, (key) => result.response.data?.[key] ?? false) as PermissionFlags<Map>
}

/** For a page that stays open for long: its flags keep their values until the new answer is there. */
export function askPermissionsAgain(page: Page): void {
  registries.get(page)?.askSoon()
}

function createRegistry() {
  const maps = new Set<PermissionMap>()
  let isWaiting = false
  let lastRequest = 0
  let lastApplied = 0

  async function update() {
    isWaiting = false
    const keys = [...new Set([...maps].flatMap((map) => Object.values(map)))]
    if (keys.length === 0) return
    const request = ++lastRequest
    const rights = rightsOfUser()
    const result = await untilAnswered(
      () => checkPermissions(keys, false),
      () => maps.size > 0 && request === lastRequest,
    )
    if (!succeeded(result) || request < lastApplied) return

    lastApplied = request
    for (const key of keys) rights[key] = result.response.data?.[key] ?? false
  }

  /** Whoever joins in the same render cycle is asked for together. */
  function askSoon() {
    if (!isWaiting) void nextTick(update)
    isWaiting = true
  }

  function join(map: PermissionMap) {
    maps.add(map)
    askSoon()
    return () => maps.delete(map)
  }

  return { join, askSoon }
}
