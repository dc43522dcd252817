import { reactive } from 'vue'
import { tryUsePage } from '@/platform/shell'
import { isDataField, mapValueToComponentData } from '@/utils/helpers/navigationEvents'
import { warn } from '@/utils/log'

/**
 * The fields and operations of a page. Fields named like a query value start with it (as text), those of
 * `excludedKeys` apart. Openers reach fields and operations by name.
 */
export function pageRecord<Fields extends object>(fields: Fields, excludedKeys: readonly string[] = []) {
  const record = reactive(fields)
  const page = tryUsePage()
  if (page) {
    mapValueToComponentData(record, page.query, excludedKeys)
    page.instance = record
  }
  return record
}

/** How an opener sets up a list page before its first load. */
export interface InitializePayload {
  setData?: [path: string, value: unknown][]
  callMethods?: [name: string, ...args: unknown[]][]
  configFunction?(page: object, context: object): void
}

/** The `Opening` of such a page. With the query field it loads nothing before the event has come. */
export interface ListOpening {
  query: { initializeAfterNavigationEvent?: 1 }
  hears: { initialize: InitializePayload }
}

/** `context` holds the tables of the page that a `configFunction` may need, such as its tabs. */
export function applyInitialize(page: object, payload: InitializePayload = {}, context: object = {}): void {
  for (const [path, value] of payload.setData ?? []) setByPath(page, path, value)
  for (const [name, ...args] of payload.callMethods ?? []) callOperation(page, name, args)
  payload.configFunction?.(page, context)
}

function setByPath(page: object, path: string, value: unknown): void {
  const names = path.split('.')
  const last = names.pop()!
  const holder = names.reduce<unknown>((record, name) => (isDataField(record, name) ? record[name] : undefined), page)
  if (isDataField(holder, last)) holder[last] = value
  else warn(`The page has no field "${path}"`)
}

function callOperation(page: object, name: string, args: unknown[]): void {
  const operation = Object.hasOwn(page, name) && (page as Record<string, unknown>)[name]
  if (typeof operation === 'function') operation.apply(page, args)
  else warn(`The page has no operation "${name}"`)
}
