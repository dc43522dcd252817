import dayjs from 'dayjs'
import { reactive, ref, watch } from 'vue'
import type { WorkLogContents, WorkLogRecord } from '@/api/work/log'
import { useDraft } from '@/mixins/useDraft'
import { useStaffStore } from '@/stores/staff'
import { findLog } from './findLog'

/** The user's unsaved texts by their days. Only today's and yesterday's are kept. */
function useUnsavedTexts() {
  const key = 'pages/work/log/form'
  const owner = useStaffStore().info?.id
  const draft = useDraft<Record<string, string | null>>(`${key}/${owner}`)
  // Until version 1.2.5 all users of the phone shared one record.
  const shared = useDraft<Record<string, string | null>>(key)
  if (owner && shared.state.owner === owner) {
    draft.change({ ...shared.state, ...draft.state })
    shared.drop()
  }

  const today = dayjs().startOf('day')
  const kept = [today.unix(), today.subtract(1, 'day').unix()].flatMap((time) => [String(time), startOf(time)])
  const outdated = Object.keys(draft.state).filter((name) => !kept.includes(name))
  draft.change(Object.fromEntries(outdated.map((name) => [name, undefined])))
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
  const forgetText = () => unsaved.change({ [date]: undefined, [startOf(date)]: undefined })

  function keepText(): void {
    if (formData.text === start) forgetText()
    else unsaved.change({ [date]: formData.text, [startOf(date)]: start })
  }
  watch(() => formData.text, keepText, { flush: 'sync' })

  function fill({ content, imagelist, voice = [], files = [] }: WorkLogRecord): void {
    const text = joinTexts(content, formData.text, start)
    start = content ?? ''
    formData.text = text
    // Also when it stays as it is: the server may have it by now.
    keepText()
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
  return { formData, state, load, forgetText }
}
