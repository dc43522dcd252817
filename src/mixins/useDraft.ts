import { shallowReactive } from 'vue'
import { showToast } from '@/utils/helpers/common'
import { dropPersistedState, getPersistedState } from '@/utils/helpers/persistedState'

/** What the user has entered and the server doesn't have yet. */
export interface Draft<State> {
  /** Reactive, and replaced as a whole by each change. Plain data only. */
  readonly state: Readonly<Partial<State>>
  /** False while the phone has no room for it: it then lasts as long as the app runs. The user has been told. */
  readonly isKept: boolean
  /** Is on the phone when this returns. For the user's own changes only, never for what a page works out by itself. */
  change(changes: Partial<State>): void
  /** Empties it, for all who hold it. */
  drop(): void
}

export const draftNotKept = '手机存储空间不足，填写的内容未能保存到手机'

const drafts = new Map<string, Draft<object>>()

/** The draft under a key of its owner. Pages that name the same key hold the same draft. */
export function useDraft<State extends object>(key: string): Draft<State> {
  const draft = drafts.get(key) ?? openDraft(key)
  drafts.set(key, draft)
  return draft as Draft<State>
}

function openDraft(key: string): Draft<object> {
  const stored = getPersistedState<object>(key, { noDelay: true })
  const draft = shallowReactive({
    state: { ...stored.state },
    isKept: true,
    change(changes: object) {
      draft.state = { ...draft.state, ...changes }
      if (Object.values(draft.state).every((value) => value === undefined)) return draft.drop()
      stored.replace({ ...draft.state })
      if (draft.isKept && stored.hasFailed) showToast(draftNotKept)
      draft.isKept = !stored.hasFailed
    },
    drop() {
      dropPersistedState(key)
      draft.state = {}
      draft.isKept = true
    },
  })
  return draft
}
