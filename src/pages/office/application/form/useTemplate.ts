import { computed, watch } from 'vue'
import type { APICall } from '@/api/createAPI'
import { getTemplateInfo } from '@/api/office/application'
import type { OfficeApplicationTemplateInfo } from '@/api/office/applicationRecords'
import { formKindOf } from '@/features/approvals/applicationSummary'
import { useRecord } from '@/mixins/useRecord'
import { type Draft, durationOf, templateQuestion, totalOf } from './draft'

const typingPause = 1000

/** The template of the draft's approval type. It follows what steers the flow, and stays when that fails. */
export function useTemplate(draft: Draft, onFirstAnswer: () => void) {
  /** The approval type that the template in force belongs to */
  let answeredType: string | undefined
  let feedback: 'passive' | 'muted' | 'silentSuccess' = 'passive'

  /** It adds the question, which follows the entries, by itself: another one must not take the form away from them. */
  const ask: APICall<undefined, OfficeApplicationTemplateInfo> = () =>
    getTemplateInfo(templateQuestion(draft, kind.value), feedback)
  const record = useRecord(ask, undefined, { lazy: true, onLoaded })
  const kind = computed(() => formKindOf(record.data?.type?.id))

  function onLoaded({ config, team }: OfficeApplicationTemplateInfo): void {
    if (answeredType === undefined) onFirstAnswer()
    answeredType = draft.type.id
    if (config?.managerType === 'common' && team?.manager?.id) draft.approver = team.manager
  }

  function fetchWith(given: typeof feedback): Promise<void> {
    feedback = given
    return record.reload()
  }
  const refresh = () => fetchWith(record.data ? 'muted' : 'passive')

  watch([() => totalOf(draft), () => durationOf(draft)], (_now, _before, onCleanup) => {
    const timer = setTimeout(refresh, typingPause)
    onCleanup(() => clearTimeout(timer))
  })

  return {
    record,
    kind,
    refresh,
    /** Another type must not be filed with the fields and the flow of the one before. */
    isOutdated: () => answeredType !== draft.type.id,
    catchUp: () => fetchWith('silentSuccess'),
  }
}
