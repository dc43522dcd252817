import { type Ref, shallowReactive } from 'vue'
import { wordless } from '@/api/autoConfig'
import { type APIResult, dataOf, succeeded } from '@/api/createAPI'
import {
  type CountDraft,
  getInfoGoodsList,
  type StorageCheckStoreGoodsItem as Line,
  type LineMark,
  type LinesRequest,
  markAddGoods,
  markBlindMark,
  markConsistent,
  markInconsistent,
  type StorageCheckStoreMarkResult,
} from '@/api/storage/checkStore'
import { shortWait, writeOnce } from '@/api/writeOnce'
import { noteOf } from '@/features/goods/notes'
import { quantityPrompt } from '@/features/goods/quantity'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { parseStorageNumber, toStorageNumber } from '@/utils/amounts'
import { StorageCheckStoreItemCheckType } from '@/utils/enums/storage/checkStore'
import { sameWrite } from '@/utils/helpers/callContext'
import { isAnomaly } from '../components/plans'
import type CountModal from './CountModal.vue'
import type { Run } from './useRun'

type Marking = Promise<APIResult<StorageCheckStoreMarkResult>>

/** The ways to count. Whether the user may, and whether the plan is still open, is for the server to say. */
export function useMarks(run: Run, countModal: Readonly<Ref<InstanceType<typeof CountModal> | null>>) {
  const { id, tally, list, latest, actionFailedHandler } = run
  const page = usePage()
  const dialogs = usePageDialogs()
  const user = useStaffStore()

  /** Lines whose "一致" is on its way: no mask tells the user that the tap has been taken. */
  const awaited = shallowReactive(new Set<string>())

  const findInPassing = (which: LinesRequest) =>
    getInfoGoodsList({ id, __from: 'form', _page: 1, _limit: 1000, ...which }, wordless, shortWait)

  let isDue = false

  /**
   * Some seconds after a mark the counts are read anew, for marks may overtake one another on the way to the server, and
   * with them what colleagues have found. The whole list would be long, and with a filter its rows would move under the
   * finger.
   */
  async function catchUp(): Promise<void> {
    if (isDue) return
    isDue = true
    await new Promise((resolve) => setTimeout(resolve, 3000))
    isDue = false
    if (page.isClosed) return
    const turn = tally.nextTurn()
    const anomalies = dataOf(await findInPassing({ markType: 'inconsistent' }))
    tally.updateFromReload(turn, anomalies?.checkStoreInfo, anomalies?.list)
  }

  async function send(mark: () => Marking) {
    const turn = tally.nextTurn()
    const result = await mark()
    if (succeeded(result)) {
      tally.updateFromRemote(turn, result.response.data)
      void catchUp()
    }
    return actionFailedHandler(result)
  }

  /** Makes the call that marks a line. After a failure the line tells whether the mark has arrived. */
  function markOnce<Args extends unknown[]>(
    line: Line,
    mark: (...args: Args) => Marking,
    isMarked: (now: LineMark | undefined, ...args: Args) => boolean,
  ) {
    const write = writeOnce(
      mark,
      () => findInPassing({ 'goodsCode.code': line.goodsCode?.code }),
      (seen, ...args) => isMarked(seen?.list?.find((other) => other.id === line.id)?.mark, ...args),
    )
    return (...args: Args) => {
      const andThen = sameWrite()
      // The server keeps the last mark to arrive.
      const marked = Promise.resolve(latest.get(line.id)).then(() => andThen(() => send(() => write(...args))))
      latest.set(line.id, marked)
      return marked
    }
  }

  /** The server keeps one decimal. */
  const isOwnCount = (now: LineMark | undefined, count: number | string) =>
    now?.staff?.id === user.info?.id && parseStorageNumber(now?.number) === parseStorageNumber(toStorageNumber(count))

  async function agree(line: Line): Promise<void> {
    if (awaited.has(line.id)) return
    const question = '当前物料已被标记为不一致，是否确认将其修改为一致？'
    if (isAnomaly(tally.markOf(line)) && !(await dialogs.ask(question))) return
    const mark = markOnce(
      line,
      () => markConsistent({ id, item: line.id }, 'muted'),
      (now) => now?.type?.id === StorageCheckStoreItemCheckType.consistent.id,
    )
    awaited.add(line.id)
    await mark()
    awaited.delete(line.id)
  }

  async function disagree(line: Line): Promise<void> {
    const mark = markOnce(
      line,
      (count: CountDraft) => markInconsistent({ id, item: line.id, ...count }, 'muted'),
      (now, { number, remark }) =>
        isAnomaly(now) &&
        isOwnCount(now, number) &&
        JSON.stringify(noteOf(now?.remark)) === JSON.stringify(noteOf(remark)),
    )
    await countModal.value?.open(mark, line)
  }

  async function countBlind(line: Line): Promise<void> {
    if (tally.info?.inconsistentConfirm) return
    const mark = markOnce(
      line,
      (number: number | string) => markBlindMark({ id, item: line.id, number }, 'selfManaged'),
      isOwnCount,
    )
    const state = { value: parseStorageNumber(tally.markOf(line)?.number) || '' }
    await dialogs.prompt({ ...quantityPrompt, line: line.id, state, write: ({ value }) => mark(value) })
  }

  async function addFoundGoods(): Promise<void> {
    const isAdded = await countModal.value?.open((count) => send(() => markAddGoods({ id, ...count }, 'muted')))
    if (isAdded) void list.paging.refresh()
  }

  return { awaited, agree, disagree, countBlind, addFoundGoods }
}
