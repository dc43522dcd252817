// What the chat keeps on the phone.
import type { Question } from '@/api/voiceAssistant'
import { getPersistedState, type PersistedStateHandle } from '@/utils/helpers/persistedState'
import type { StoredMessage } from './history'

export interface Preferences {
  theme: string
  interactionFlavor: string
  voiceAccent: string
  /** The voice that reads; the engine's own while none is chosen */
  voiceFlavor?: string
}

export interface Memory extends Partial<Preferences> {
  /** Whose messages these are */
  staff?: string
  historyMessages?: StoredMessage[] | null
  historyQuestions?: Question[]
}

/** In milliseconds. What was stored before has another shape. */
const oldestUsable = 1675996935396

let opened: PersistedStateHandle<Memory> | undefined

/** One for the whole run, so that it stays dropped. */
function handle(): PersistedStateHandle<Memory> {
  opened ??= getPersistedState<Memory>('pages/voiceAssistant', {
    validate: (_state, created) => created >= oldestUsable,
    noDelay: true,
  })
  return opened
}

export const recall = (): Readonly<Memory> => handle().state

/** Where there is no room, the oldest messages give way to the preferences. */
export function remember(changes: Memory): void {
  const stored = handle()
  if (stored.isDropped) return
  stored.replace({ ...stored.state, ...changes })
  while (stored.hasFailed && stored.state.historyMessages?.length) {
    stored.state.historyMessages = stored.state.historyMessages.slice(1)
  }
}

/**
 * The conversation of this person; anybody else's is wiped. It isn't read either where that fails: a dropped memory takes
 * no writes.
 */
export function recallConversation(staff?: string): Pick<Memory, 'historyMessages' | 'historyQuestions'> {
  if (recall().staff !== staff) remember({ staff, historyMessages: null, historyQuestions: undefined })
  return recall().staff === staff ? recall() : {}
}

export const forget = () => handle().drop()
