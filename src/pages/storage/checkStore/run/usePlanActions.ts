import { type Reference, succeeded } from '@/api/createAPI'
import {
  addExtraStaff,
  cancel,
  complete,
  type ExtraStaff,
  getInfo,
  markRemark,
  processInconsistentConfirm,
  upload,
} from '@/api/storage/checkStore'
import type { StorageImage } from '@/api/storage/common'
import type { StorageNote } from '@/api/storage/sheet'
import { lookOptions, writeOnce } from '@/api/writeOnce'
import { changesOver } from '@/api/writeOver'
import { noteOf } from '@/features/goods/notes'
import { useAction } from '@/mixins/useAction'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { StorageCheckStoreStatus } from '@/utils/enums/storage/checkStore'
import { showToast } from '@/utils/helpers/common'
import { openPage } from '@/utils/helpers/openPage'
import { colleagueList } from '../components/colleagues'
import { completionQuestion } from '../components/plans'
import type { Run } from './useRun'

/** What is done to the plan as a whole. */
export function usePlanActions(run: Run) {
  const { id, tally, list, isBlind, hasShelves, showResult, actionFailedHandler, actionPreCheck } = run
  const page = usePage()
  const dialogs = usePageDialogs()
  const look = () => getInfo({ id }, ...lookOptions)
  const lock = writeOnce(
    () => processInconsistentConfirm({ id }, 'selfManaged'),
    look,
    (plan) => Boolean(plan?.inconsistentConfirm),
  )

  /** Handling shows the books, so a blind count is locked first. Answers whether it is. */
  async function lockCounts(): Promise<boolean> {
    const ifUncounted = '盘库未完成时无法进行异常处理，请将所有物料盘点完成后再进行操作'
    if (await actionPreCheck(ifUncounted)) return false
    if (tally.info?.inconsistentConfirm) return true
    const { response } = await dialogs.confirm({
      title: '开始异常处理后将锁定盘库结果，确定要开始异常处理吗？',
      write: () => lock().then(actionFailedHandler),
      closeOnFailure: true,
    })
    if (response) void list.paging.refresh()
    return Boolean(response)
  }

  async function handleAnomalies(): Promise<void> {
    if (isBlind.value && !(await lockCounts())) return
    const query = { id, title: page.title, isCompanyStore: hasShelves.value ? '1' : '' } as const
    openPage('pages/storage/checkStore/pages/inconsistent', query, { from: page })
  }

  async function editNotes(): Promise<void> {
    if (await actionPreCheck()) return
    const state = noteOf(tally.info?.remark)
    // Whoever leaves its dialog during the write may go on.
    void dialogs.note<unknown, StorageImage>({
      title: '编辑随手记',
      line: id,
      upload,
      state,
      write: changesOver({
        find: getInfo,
        request: { id },
        draftOf: (plan) => noteOf(plan.remark),
        start: state,
        async write(remark) {
          const result = actionFailedHandler(await markRemark({ id, remark }, 'selfManaged'))
          if (succeeded(result)) tally.amend({ remark })
          return result
        },
      }),
    })
  }

  async function end(title: string, call: typeof complete, as: Reference): Promise<void> {
    const endOnce = writeOnce(
      (remark: StorageNote) => call({ id, remark }, 'selfManaged'),
      look,
      (plan) => plan?.status?.id === as.id,
    )
    const { status } = await dialogs.note<unknown, StorageImage>({
      title,
      upload,
      write: (remark) => endOnce(remark).then(actionFailedHandler),
    })
    if (status.confirm) showResult()
  }

  async function cancelPlan(): Promise<void> {
    if (await actionPreCheck()) return
    // Whoever leaves its dialog during the write may go on.
    void end(
      '作废后您本次计划中盘点情况不再进行记录，如需查看作废的盘点计划，请在盘库计划列表中进行筛选后查看',
      cancel,
      StorageCheckStoreStatus.canceled,
    )
  }

  async function completePlan(): Promise<void> {
    if (await actionPreCheck('盘库未完成时无法进行完结，请将所有物料盘点完成后再进行操作')) return
    void end(completionQuestion(tally.counts), complete, StorageCheckStoreStatus.done)
  }

  /**
   * Ticked for a call that has failed: the next try begins with them. The list doesn't come back by itself, for it would
   * cover the news that the plan has ended.
   */
  let ticked: ExtraStaff[] | undefined

  async function addStaff(): Promise<void> {
    const named = tally.info?.extraStaff ?? []
    const lockedIds = named.map((one) => one.id)
    const colleagues = colleagueList({ title: '增加额外盘库人员', enableClearButton: false, lockedIds })
    const { status, state } = await dialogs.pick<ExtraStaff[]>(colleagues, ticked ?? named)
    if (!status.confirm) return
    const extraStaff = state ?? []
    ticked = extraStaff
    const result = actionFailedHandler(await addExtraStaff({ id, extraStaff }, 'selfManaged'))
    if (!succeeded(result)) return
    ticked = undefined
    showToast(result.response.msg || '操作成功')
    tally.amend({ extraStaff: result.response.data ?? extraStaff })
  }

  return {
    handleAnomalies: useAction(handleAnomalies),
    editNotes: useAction(editNotes),
    cancelPlan: useAction(cancelPlan),
    completePlan: useAction(completePlan),
    addStaff: useAction(addStaff),
  }
}
