import { type Ref, shallowReactive } from 'vue'
import { type APIResult, dataOf, succeeded } from '@/api/createAPI'
import {
  getInfo,
  getInfoGoodsList,
  type StorageCheckStoreGoodsItem as Line,
  markAddGoods,
  markBlindMark,
  markConsistent,
  markInconsistent,
  type StorageCheckStoreMarkResult,
} from '@/api/storage/checkStore'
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
    if (await mayOverwrite(line)) await send(() => markConsistent({ id, item: line.id }, 'muted'))
    awaited.delete(line.id)
  }

  /** A colleague may have found an anomaly since the line was loaded. Without an answer what is known counts. */
  async function mayOverwrite(line: Line): Promise<boolean> {
    const turn = tally.nextTurn()
    const same = { id, __from: 'form', _page: 1, _limit: 30, 'goodsCode.code': line.goodsCode?.code } as const
    const now = dataOf(await getInfoGoodsList(same, 'muted'))?.list?.find((other) => other.id === line.id)
    if (now) tally.updateFromRemote(turn, { markCheckStoreGoodsList: [now] })
    const question = '当前物料已被标记为不一致，是否确认将其修改为一致？'
    return !isAnomaly(tally.markOf(line)) || dialogs.ask(question)
  }

  async function disagree(line: Line): Promise<void> {
    await countModal.value?.open(
      (count) => send(() => markInconsistent({ id, item: line.id, ...count }, 'muted')),
      line,
    )
  }

  async function countBlind(line: Line): Promise<void> {
    if (tally.info?.inconsistentConfirm) return
    await dialogs.prompt({
      ...quantityPrompt,
      state: { value: parseStorageNumber(tally.markOf(line)?.number) || '' },
      write: ({ value }) => send(() => markBlindMark({ id, item: line.id, number: value }, 'selfManaged')),
    })
  }

  async function addFoundGoods(): Promise<void> {
    const isAdded = await countModal.value?.open((count) => send(() => markAddGoods({ id, ...count }, 'muted')))
    if (isAdded) void list.paging.refresh()
  }

  return { awaited, agree, disagree, countBlind, addFoundGoods }
}
