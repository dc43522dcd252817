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
  const kept = draft.state.owner === owner ? [today.unix(), today.subtract(1, 'day').unix()].map(String) : []
  const outdated = Object.keys(draft.state).filter((key) => !kept.includes(key))
  draft.change({ ...Object.fromEntries(outdated.map((key) => [key, undefined])), owner })
  return draft
}

/** What was entered before the log could be loaded is added to it: the user has not seen what they would replace. */
function joinTexts(stored = '', typed = ''): string {
  if (typed.includes(stored)) return typed
  return stored.includes(typed) ? stored : `${stored}\n${typed}`
}

/** The user's log of one day. A save replaces the whole day, so none may be sent before `state` is "loaded". */
export function useLogForm(date: string) {
  const unsaved = useUnsavedTexts()
  const formData = reactive<WorkLogContents>({ voice: [], files: [] })
  const state = ref<'loading' | 'loaded' | 'unanswered'>('loading')

  watch(
    () => formData.text,
    (text) => unsaved.change({ [date]: text }),
    { flush: 'sync' },
  )

  function fill({ content, imagelist, voice = [], files = [] }: WorkLogRecord): void {
    formData.text = state.value === 'loading' ? (content ?? formData.text) : joinTexts(content, formData.text)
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
  return { formData, state, load, forgetText: () => unsaved.change({ [date]: null }) }
}
