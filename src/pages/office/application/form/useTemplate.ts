import { computed, watch } from 'vue'
import { type APICall, isRefused, isUnanswered } from '@/api/createAPI'
import { getTemplateInfo } from '@/api/office/application'
import type { OfficeApplicationTemplateInfo, OfficeStaff } from '@/api/office/applicationRecords'
import { formKindOf } from '@/features/approvals/applicationSummary'
import { useRecord } from '@/mixins/useRecord'
import { pause } from '@/platform/pause'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { type Draft, durationOf, templateQuestion, totalOf } from './draft'

const typingPause = 1000
const retryPause = 30_000

/**
 * The template of the draft's approval type, and the approver whom it or the user names. Both belong to all values that
 * steer the flow: the template follows these, and stays when that fails.
 */
export function useTemplate(draft: Draft, onFirstAnswer: () => void) {
  const page = usePage()
  const steeringText = () => JSON.stringify(templateQuestion(draft, kind.value))
  let askedFor: string | undefined
  /** What the template in force belongs to */
  let answeredFor: string | undefined
  let chosenFor: string | undefined
  let hasReplacedChoice = false
  let feedback: 'passive' | 'muted' | 'silentSuccess' = 'passive'

  /** It adds the question, which follows the entries, by itself: another one must not take the form away from them. */
  const ask: APICall<undefined, OfficeApplicationTemplateInfo> = async () => {
    askedFor = steeringText()
    const result = await getTemplateInfo(templateQuestion(draft, kind.value), feedback)
    if (isUnanswered(result)) void retryLater()
    return result
  }
  const record = useRecord(ask, undefined, {
    lazy: true,
    onLoaded,
    // The company may have changed its rules: the form must offer what the server asks for.
    follows: true,
    onFailure(result) {
      // The user may not file it, as the call has told.
      if (!record.data && isRefused(result)) closePage(page)
      // The template in force stays, without a word. But a tap is answered: of an empty answer the call says nothing.
      else if (result.status.success && feedback === 'silentSuccess') showToast('加载失败')
    },
  })
  const kind = computed(() => formKindOf(record.data?.type?.id))

  function onLoaded({ config, team }: OfficeApplicationTemplateInfo): void {
    if (answeredFor === undefined) onFirstAnswer()
    answeredFor = askedFor
    if (config?.managerType !== 'common' || !team?.manager?.id || chosenFor === steeringText()) return
    hasReplacedChoice ||= chosenFor !== undefined && draft.approver?.id !== team.manager.id
    chosenFor = undefined
    draft.approver = team.manager
  }

  function fetchWith(given: typeof feedback): Promise<void> {
    feedback = given
    return record.reload()
  }
  const refresh = () => fetchWith(record.data ? 'muted' : 'passive')

  /** In a dead spot the approvers of other values would stand there for good. */
  async function retryLater(): Promise<void> {
    await pause(retryPause)
    const isOutdated = record.data && record.state === 'failed' && answeredFor !== steeringText()
    if (isOutdated && !page.isClosed) void refresh()
  }

  watch([() => totalOf(draft), () => durationOf(draft)], (_now, _before, onCleanup) => {
    const timer = setTimeout(() => askedFor === steeringText() || refresh(), typingPause)
    onCleanup(() => clearTimeout(timer))
  })

  return {
    record,
    kind,
    refresh,

    choose(approver?: OfficeStaff): void {
      draft.approver = approver
      chosenFor = steeringText()
      hasReplacedChoice = false
    },

    /** Whether another approver has taken the place of the user's choice. Tells it once: it may lie out of sight. */
    replacesChoice(): boolean {
      const isReplaced = hasReplacedChoice
      hasReplacedChoice = false
      return isReplaced
    },

    /** Who is sent along, "" for nobody yet. Where a rule is in force there is nobody to choose. */
    approverId: () => (record.data?.config?.managerType === 'common' ? (draft.approver?.id ?? '') : undefined),

    /** Brings the template up to date with the draft. False when the server stays silent, or has none. */
    async makeSure(): Promise<boolean> {
      if (record.state !== 'done' || answeredFor !== steeringText()) await fetchWith('silentSuccess')
      return answeredFor === steeringText()
    },
  }
}
