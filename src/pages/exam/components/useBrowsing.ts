/*
 * Steps through a list of questions and loads each one when the position reaches it. A watcher on
 * the current id starts the load, the outcome goes into a map under that id, and the getters read
 * from the map.
 */
import { shallowReactive, shallowRef, watch } from 'vue'
import { type APICall, dataOf } from '@/api/createAPI'
import type { ExamQuestion } from '@/api/exam/records'
import type { LoadedRecord } from '@/mixins/useRecord'
import type { QuestionSet } from './questionSet'
import { type ExamQuestionView, readingView } from './questionView'

export interface BrowsedSet extends QuestionSet {
  /** Takes the questions to step through. */
  show(entries?: readonly { id?: string }[]): void
}

type Slot = Omit<LoadedRecord<ExamQuestionView>, 'reload'>

/** Questions that are asked for when their turn comes, and kept. */
export function useBrowsing(find: APICall<{ id: string }, ExamQuestion>): BrowsedSet {
  const ids = shallowRef<string[]>([])
  const slots = shallowReactive(new Map<string | undefined, Slot>())
  const currentId = () => ids.value[set.position]

  async function load(): Promise<void> {
    const id = currentId()
    // A question that is loading or done isn't asked for again, but a failed one is.
    if (!id || (slots.has(id) && slots.get(id)?.state !== 'failed')) return
    slots.set(id, { data: undefined, state: 'loading' })
    const question = dataOf(await find({ id }, 'passive'))
    // The position may have moved during the request, so the id taken before it decides the slot.
    slots.set(id, { data: question && readingView(question), state: question ? 'done' : 'failed' })
  }

  const set: BrowsedSet = shallowReactive({
    position: 0,
    get views() {
      return ids.value.map((id) => slots.get(id)?.data)
    },
    get current() {
      // With an empty list there is no slot, and the state is 'done' without data instead of an
      // endless 'loading'.
      const { data, state = 'done' } = slots.get(currentId()) ?? {}
      return { data, state, reload: load }
    },
    show(entries = []) {
      ids.value = entries.flatMap(({ id }) => id || [])
    },
  })
  // Run synchronously, the load has marked its slot as 'loading' before anybody can read `current`
  // for the new position.
  watch(currentId, load, { flush: 'sync' })
  return set
}
