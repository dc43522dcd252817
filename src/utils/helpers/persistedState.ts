import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { warn } from '../log'

interface PersistedRecord<State> {
  state: State
  /** Milliseconds since 1970 */
  created: number
  latest: number
}

interface PersistedStateOptions<State> {
  /** What to start from when nothing valid is stored. */
  initialState?: State
  /** Whether a stored record may still be used. */
  validate?(state: State, created: number, latest: number): boolean
  /** Saves at once instead of once per turn. */
  noDelay?: boolean
}

/** Read by its owner and changed through its operations only. */
export interface PersistedStateHandle<State> {
  /** Assigning to one of its members saves it. After a deeper change, call `save`. */
  readonly state: State
  readonly created: number
  readonly latest: number
  readonly isDropped: boolean
  /** Whether the state was found in storage. */
  readonly isHistoryState: boolean
  /** Whether the latest write found no room. */
  readonly hasFailed: boolean
  save(): void
  drop(): void
  reload(): void
  replace(state: State, noSave?: boolean): void
}

/** What the next turn will write, by storage key. It belongs to the handle that asked last. */
const pendingSaves = new Map<string, () => void>()

/** Opens a small record that outlasts the run, under a key of its owner. */
export function getPersistedState<State extends object = Record<string, unknown>>(
  identityKey?: string,
  { initialState, validate, noDelay = false }: PersistedStateOptions<State> = {},
): PersistedStateHandle<State> {
  const storageKey = storageKeyOf(identityKey)

  const handle = {
    state: {} as State,
    created: Date.now(),
    latest: Date.now(),
    isDropped: false,
    isHistoryState: false,
    hasFailed: false,

    save(): void {
      if (noDelay) write()
      else writeNextTurn(storageKey, write)
    },
    drop(): void {
      handle.isDropped = true
      removeStorage(storageKey)
    },
    reload(): void {
      if (handle.isDropped) return
      const stored = readRecord(storageKey, validate)
      handle.isHistoryState = stored !== undefined
      handle.created = stored?.created ?? handle.created
      handle.latest = stored?.latest ?? handle.latest
      handle.state = observe({ ...(stored?.state ?? initialState) } as State)
    },
    replace(state: State, noSave = false): void {
      if (handle.isDropped) return
      handle.state = observe(state)
      if (!noSave) handle.save()
    },
  }

  function observe(state: State): State {
    return new Proxy(state, {
      set(target, name, value) {
        if (!handle.isDropped) {
          Reflect.set(target, name, value)
          handle.save()
        }
        return true
      },
    })
  }

  function write(): void {
    if (handle.isDropped) return
    handle.latest = Date.now()
    const { state, created, latest } = handle
    try {
      setStorage(storageKey, { state, created, latest })
      handle.hasFailed = false
    } catch {
      // The state lives on in memory.
      handle.hasFailed = true
    }
  }

  handle.reload()
  return new Proxy(handle, { set: () => true })
}

/** Handles that are open on the key stay usable and write a new record when they save. */
export function dropPersistedState(identityKey?: string): void {
  const storageKey = storageKeyOf(identityKey)
  pendingSaves.delete(storageKey)
  removeStorage(storageKey)
}

function storageKeyOf(identityKey?: string): string {
  if (!identityKey) warn('[helpers/persistedState] identityKey is required to persist the state')
  return `helpers/persistedState/${identityKey ?? 'INVALID_KEY'}`
}

function writeNextTurn(storageKey: string, write: () => void): void {
  if (!pendingSaves.has(storageKey)) {
    setTimeout(() => {
      const writeLatest = pendingSaves.get(storageKey)
      pendingSaves.delete(storageKey)
      writeLatest?.()
    })
  }
  pendingSaves.set(storageKey, write)
}

function readRecord<State>(
  storageKey: string,
  validate: PersistedStateOptions<State>['validate'] = () => true,
): PersistedRecord<State> | undefined {
  const record = getStorage(storageKey) as PersistedRecord<State> | undefined
  try {
    return record?.state && validate(record.state, record.created, record.latest) ? record : undefined
  } catch {
    // A record of an older version may lack what the check looks at.
    return undefined
  }
}
