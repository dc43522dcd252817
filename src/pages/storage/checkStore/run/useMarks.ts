import { type Ref, shallowReactive } from 'vue'
import { type APIResult, type CallOptions, dataOf, succeeded } from '@/api/createAPI'
import {
  getInfo,
  getInfoGoodsList,
  type StorageCheckStoreGoodsItem as Line,
  type LineMark,
  markAddGoods,
  markBlindMark,
  markConsistent,
  markInconsistent,
  type StorageCheckStoreMarkResult,
} from '@/api/storage/checkStore'
import { lookOptions } from '@/api/writeOnce'
import { quantityPrompt } from '@/features/goods/quantity'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { parseStorageNumber } from '@/utils/amounts'
import { isAnomaly } from '../components/plans'
import type CountModal from './CountModal.vue'
import type { Run } from './useRun'

/** The ways to count. Whether the user may, and whether the plan is still open, is for the server to say. */
export function useMarks(run: Run, countModal: Readonly<Ref<InstanceType<typeof CountModal> | null>>) {
  const { id, tally, list, actionFailedHandler } = run
  const dialogs = usePageDialogs()

  /** Lines whose "一致" is on its way: no mask tells the user that the tap has been taken. */
  const awaited = shallowReactive(new Set<string>())
  let underway = 0
  let haveOverlapped = false

  async function send(mark: () => Promise<APIResult<StorageCheckStoreMarkResult>>) {
    const turn = tally.nextTurn()
    haveOverlapped = underway > 0
    underway += 1
    const result = await mark()
    underway -= 1
    if (succeeded(result)) tally.updateFromRemote(turn, result.response.data)
    if (underway === 0 && haveOverlapped) void recount()
    return actionFailedHandler(result)
  }

  /** Marks may also overtake one another on the way to the server. Then even the last answer counts too few. */
  async function recount(): Promise<void> {
    const turn = tally.nextTurn()
    tally.updateFromRemote(turn, { checkStoreInfo: dataOf(await getInfo({ id }, false)) })
  }

  async function agree(line: Line): Promise<void> {
    if (awaited.has(line.id)) return
    awaited.add(line.id)
    const question = '当前物料已被标记为不一致，是否确认将其修改为一致？'
    const isFree = !isAnomaly(await lookAt(line, 'muted')) || (await dialogs.ask(question))
    if (isFree) await send(() => markConsistent({ id, item: line.id }, 'muted'))
    awaited.delete(line.id)
  }

  /** A colleague may have counted the line since it was loaded. Without an answer what is known counts. */
  async function lookAt(line: Line, ...options: CallOptions): Promise<LineMark | undefined> {
    const turn = tally.nextTurn()
    const same = { id, __from: 'form', _page: 1, _limit: 30, 'goodsCode.code': line.goodsCode?.code } as const
    const now = dataOf(await getInfoGoodsList(same, ...options))?.list?.find((other) => other.id === line.id)
    if (now) tally.updateFromRemote(turn, { markCheckStoreGoodsList: [now] })
    return tally.markOf(line)
  }

  async function disagree(line: Line): Promise<void> {
    const mark = await lookAt(line, ...lookOptions)
    await countModal.value?.open((count) => send(() => markInconsistent({ id, item: line.id, ...count }, 'muted')), {
      ...line,
      mark,
    })
  }

  async function countBlind(line: Line): Promise<void> {
    if (tally.info?.inconsistentConfirm) return
    const mark = await lookAt(line, ...lookOptions)
    await dialogs.prompt({
      ...quantityPrompt,
      state: { value: parseStorageNumber(mark?.number) || '' },
      write: ({ value }) => send(() => markBlindMark({ id, item: line.id, number: value }, 'selfManaged')),
    })
  }

  async function addFoundGoods(): Promise<void> {
    const isAdded = await countModal.value?.open((count) => send(() => markAddGoods({ id, ...count }, 'muted')))
    if (isAdded) void list.paging.refresh()
  }

  return { awaited, agree, disagree, countBlind, addFoundGoods }
}
