import { computed, watch } from 'vue'
import { type APIResult, dataOf, isUnanswered } from '@/api/createAPI'
import { getInfo, getInfoGoodsList, type LinesRequest } from '@/api/storage/checkStore'
import { useList } from '@/components/list/ListView/useList'
import { isCompanyStore } from '@/features/movements/stores'
import { globalEventHandler } from '@/mixins/globalEventHandler'
import { useAction } from '@/mixins/useAction'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { nameOf } from '@/utils/formats'
import { callContext, sameWrite } from '@/utils/helpers/callContext'
import { showLoading, showToast } from '@/utils/helpers/common'
import { replacePage } from '@/utils/helpers/openPage'
import { getValue } from '@/utils/helpers/value'
import { lineFilter, lineSorts } from '../components/lineLists'
import { isClosed, planTitle } from '../components/plans'
import { createTally } from './tally'

export type Run = ReturnType<typeof useRun>

/** The `code` with which the server refuses all work on a plan that has ended */
const planHasEnded = -1

/** A plan that is being counted: its lines, and what all marks and actions begin and end with. */
export function useRun(id: string) {
  const page = usePage()
  const dialogs = usePageDialogs()
  const tally = createTally()

  const isBlind = computed(() => Boolean(tally.info?.isBlindMode))
  const hasShelves = computed(() => isCompanyStore(tally.info?.store))

  /** The latest mark of each line, which has waited for those before it */
  const latest = new Map<string, Promise<unknown>>()

  /** Of the last request for lines, the only one whose answer is accepted */
  let listTurn = 0
  const list = useList({
    api(request?: LinesRequest) {
      listTurn = tally.nextTurn()
      const isSilent = callContext().isFollowing
      // Without an answer the list offers a retry, and no action has failed.
      return getInfoGoodsList(request, 'muted').then((result) =>
        isUnanswered(result) ? result : actionFailedHandler(result, isSilent),
      )
    },
    size: 30,
    fields: () => ({ id, __from: 'form' as const }),
    filter: lineFilter({ isBlind: true }),
    sort: lineSorts({ isBlind: true }),
    accepted: (answer) => tally.updateFromReload(listTurn, answer?.checkStoreInfo, answer?.list),
  })

  watch(
    () => !tally.info || isBlind.value,
    (hidesBooks) => {
      list.filter.items = lineFilter({ isBlind: hidesBooks })
      list.sort.options = lineSorts({ isBlind: hidesBooks })
    },
  )
  watch(
    () => planTitle(tally.info ?? {}),
    (title) => {
      page.title = title
    },
  )

  globalEventHandler({
    storage_checkStore_process_update({ id: planId, markNumber, markProcessNumber }) {
      const anomalies = { inconsistentMarkNumber: markNumber, inconsistentMarkProcessNumber: markProcessNumber }
      if (planId === id) tally.counts = { ...tally.counts, ...anomalies }
    },
  })

  const showResult = () => replacePage(page, 'pages/storage/checkStore/info', { id })

  /** Once, however many marks find the plan ended. */
  const leave = useAction(async (status: string) => {
    await dialogs.alert({ title: `当前盘库计划${status}，即将跳转到当次盘库详情` })
    showResult()
  })

  /** Tells the user of a failure, and hands the result on. In silence it only tells that the plan has ended. */
  function actionFailedHandler<Answer>(result: APIResult<Answer>, isSilent = false): APIResult<Answer> {
    const { status, response } = result
    // Of a missing right and an expired sign-in the call has spoken itself.
    if (status.success || status.forbidden || status.tokenExpired) return result
    const endedAs = Number(response.code) === planHasEnded && getValue(response, 'data.str')
    if (endedAs) void leave(String(endedAs))
    else if (!isSilent) showToast(response.msg || '操作失败')
    return result
  }

  /**
   * Reads the plan anew, and answers whether the action must stop: with the text `ifUncounted` while lines are left to count.
   * Marks on their way are waited for then.
   */
  async function actionPreCheck(ifUncounted?: string): Promise<boolean> {
    const andThen = sameWrite()
    if (ifUncounted) await Promise.all(latest.values()).finally(showLoading({ title: '加载中', mask: true }))
    const turn = tally.nextTurn()
    const plan = dataOf(await andThen(() => getInfo({ id })))
    tally.updateFromReload(turn, plan)
    if (isClosed(tally.counts)) {
      await leave(nameOf(tally.counts.status))
      return true
    }
    if (ifUncounted && Number(tally.info?.waitMarkNumber) > 0) {
      await dialogs.alert({ title: ifUncounted })
      return true
    }
    return false
  }

  return { id, tally, list, latest, isBlind, hasShelves, showResult, actionFailedHandler, actionPreCheck }
}
