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
  const flags = Object.entries(map).map(([alias, key]) => [alias, toRef(rights, key)])
  return reactive(Object.fromEntries(flags))
}

/**
 * For a tap whose answer to the user depends on these rights: where one isn't known yet it asks at once and aloud, and
 * the flags follow. False when the server stays silent.
 */
export async function makeSureOfRights(map: PermissionMap): Promise<boolean> {
  const rights = rightsOfUser()
  const keys = Object.values(map)
  if (keys.every((key) => key in rights)) return true
  const result = await checkPermissions(keys, presets.silentSuccess)
  if (succeeded(result)) learn(rights, keys, result.response.data)
  return succeeded(result)
}

/** What the server leaves out is refused. */
function learn(rights: Record<string, boolean>, keys: string[], answer: Record<string, boolean> = {}): void {
  for (const key of keys) rights[key] = answer[key] ?? false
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
    learn(rights, keys, result.response.data)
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
