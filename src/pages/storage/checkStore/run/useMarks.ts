import { type Ref, reactive, shallowReactive, watch } from 'vue'
import { wordless } from '@/api/autoConfig'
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
import { lookOptions, shortWait } from '@/api/writeOnce'
import { inUnits, withUnit } from '@/features/goods/goodsRows'
import { saysSomething } from '@/features/goods/notes'
import { quantityPrompt } from '@/features/goods/quantity'
import { goodsLabel } from '@/features/movements/goodsTexts'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { finiteNumber, parseStorageNumber } from '@/utils/amounts'
import { shelfName } from '@/utils/enums/storage/goods'
import { nameOf } from '@/utils/formats'
import { sameWait, showToast } from '@/utils/helpers/common'
import { isAnomaly, verdictOf } from '../components/plans'
import type CountModal from './CountModal.vue'
import type { Run } from './useRun'

/** The ways to count. Whether the user may, and whether the plan is still open, is for the server to say. */
export function useMarks(run: Run, countModal: Readonly<Ref<InstanceType<typeof CountModal> | null>>) {
  const { id, tally, list, hasShelves, actionFailedHandler } = run
  const page = usePage()
  const dialogs = usePageDialogs()
  const user = useStaffStore()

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
    const isFree = !isAnomaly(await lookAt(line, 'muted')) || (await mayClear(line))
    if (isFree) await send(() => markConsistent({ id, item: line.id }, 'muted'))
    awaited.delete(line.id)
  }

  let lastAnswer = Promise.resolve(true)

  /** One after the other: on a slow network the questions of several lines come together, and long after the taps. */
  function askInTurn(question: { title: string; text?: string }): Promise<boolean> {
    lastAnswer = lastAnswer.then(async () => (await dialogs.confirm(question)).status.confirm)
    return lastAnswer
  }

  function mayClear({ goodsCode, storeShelf }: Line): Promise<boolean> {
    const title = '当前物料已被标记为不一致，是否确认将其修改为一致？'
    const text = [goodsLabel(goodsCode), hasShelves.value && shelfName(storeShelf)].filter(Boolean).join('，')
    return askInTurn({ title, text })
  }

  /** A colleague may have counted the line since it was loaded. Without an answer what is known counts. */
  async function lookAt(line: Line, ...options: CallOptions): Promise<LineMark | undefined> {
    const turn = tally.nextTurn()
    const same = { id, __from: 'form', _page: 1, _limit: 30, 'goodsCode.code': line.goodsCode?.code } as const
    const now = dataOf(await getInfoGoodsList(same, ...options))?.list?.find((other) => other.id === line.id)
    if (now) tally.updateFromRemote(turn, { markCheckStoreGoodsList: [now] })
    return tally.markOf(line)
  }

  /**
   * For a dialog that opens at once, also in a dead spot, and follows what is found meanwhile. It writes through what this
   * answers: the line is looked at once more, and what a colleague has counted since is only replaced if the user agrees.
   */
  function beginCount(line: Line) {
    let known = JSON.stringify(tally.markOf(line))
    void lookAt(line, wordless, shortWait)

    async function mayReplace(count: number): Promise<boolean> {
      // The mask keeps the count as it is asked about.
      const mark = await lookAt(line, ...lookOptions)
      const { number, staff, remark } = mark ?? {}
      const isOwn = staff?.id === user.info?.id
      const isSame = parseStorageNumber(number) === count && !saysSomething(remark)
      if (!verdictOf(mark) || isOwn || isSame || JSON.stringify(mark) === known) return true

      const { name, unit } = line.goodsCode ?? {}
      const news = `${nameOf(staff) || '同事'}已将“${name ?? '当前物料'}”盘点为 ${inUnits(number, { unit })}`
      const title = `${news}，是否确认将其修改为 ${withUnit(count, unit)}？`
      const isWanted = await askInTurn({ title, text: remark?.content })
      if (isWanted) known = JSON.stringify(mark)
      else if (page.isClosed) showToast(`${news}，您的盘点尚未提交`)
      return isWanted
    }

    return async (typed: number | string, mark: Parameters<typeof send>[0]) => {
      const andThen = sameWait()
      return (await mayReplace(finiteNumber(typed))) ? andThen(() => send(mark)) : undefined
    }
  }

  async function disagree(line: Line): Promise<void> {
    const write = beginCount(line)
    await countModal.value?.open(
      (count) => write(count.number, () => markInconsistent({ id, item: line.id, ...count }, 'muted')),
      line,
    )
  }

  async function countBlind(line: Line): Promise<void> {
    if (tally.info?.inconsistentConfirm) return
    const write = beginCount(line)
    const counted = () => parseStorageNumber(tally.markOf(line)?.number) || ''
    const state = reactive<{ value: number | string }>({ value: counted() })
    const stopFollowing = watch(counted, (now, before) => {
      if (state.value === before) state.value = now
    })
    await dialogs.prompt({
      ...quantityPrompt,
      line: line.id,
      state,
      write: ({ value }) => write(value, () => markBlindMark({ id, item: line.id, number: value }, 'selfManaged')),
    })
    stopFollowing()
  }

  async function addFoundGoods(): Promise<void> {
    const isAdded = await countModal.value?.open((count) => send(() => markAddGoods({ id, ...count }, 'muted')))
    if (isAdded) void list.paging.refresh()
  }

  return { awaited, agree, disagree, countBlind, addFoundGoods }
}
