import dayjs from 'dayjs'
import { reactive, ref, watch } from 'vue'
import type { WorkLogContents, WorkLogRecord } from '@/api/work/log'
import { useDraft } from '@/mixins/useDraft'
import { useStaffStore } from '@/stores/staff'
import { findLog } from './findLog'

/** The unsaved texts by their days, and the `owner` who typed them. Only today's and yesterday's are kept. */
function useUnsavedTexts() {
  const draft = useDraft<Record<string, string | null>>('pages/work/log/form')
  const owner = useStaffStore().info?.id
  const today = dayjs().startOf('day')
  const days = draft.state.owner === owner ? [today.unix(), today.subtract(1, 'day').unix()] : []
  const kept = days.flatMap((time) => [String(time), startOf(time)])
  const outdated = Object.keys(draft.state).filter((key) => !kept.includes(key))
  draft.change({ ...Object.fromEntries(outdated.map((key) => [key, undefined])), owner })
  return draft
}

/** Beside an unsaved text: the text on the server that the user has changed into it */
const startOf = (date: string | number) => `${date}/start`

/** A user who didn't see what is stored has added to it. One who did has changed it, unless it is another one now. */
export function joinTexts(stored = '', typed?: string | null, start?: string | null): string {
  if (typed === undefined || typed === null) return stored
  if (start === stored || typed.includes(stored)) return typed
  return stored.includes(typed) ? stored : `${stored}\n${typed}`
}

/** The user's log of one day. A save replaces the whole day, so none may be sent before `state` is "loaded". */
export function useLogForm(date: string) {
  const unsaved = useUnsavedTexts()
  const formData = reactive<WorkLogContents>({ voice: [], files: [] })
  const state = ref<'loading' | 'loaded' | 'unanswered'>('loading')
  /** The text on the server, as far as the user has seen it */
  let start = unsaved.state[startOf(date)]

  watch(
    () => formData.text,
    (text) => {
      const isTyped = text !== start
      unsaved.change({ [date]: isTyped ? text : null, [startOf(date)]: isTyped ? start : undefined })
    },
    { flush: 'sync' },
  )

  function fill({ content, imagelist, voice = [], files = [] }: WorkLogRecord): void {
    const text = joinTexts(content, formData.text, start)
    start = content ?? ''
    formData.text = text
    formData.image = imagelist ? [...imagelist, ...(formData.image ?? [])] : formData.image
    formData.voice = [...voice, ...formData.voice]
    formData.files = [...files, ...formData.files]
  }

  async function load(): Promise<void> {
    const { isAnswered, log } = await findLog(Number(date))
    if (state.value === 'loaded') return
    if (log) fill(log)
    state.value = isAnswered ? 'loaded' : 'unanswered'
  }

  formData.text = unsaved.state[date] ?? undefined
  void load()
  return { formData, state, load, forgetText: () => unsaved.change({ [date]: null, [startOf(date)]: undefined }) }
}
