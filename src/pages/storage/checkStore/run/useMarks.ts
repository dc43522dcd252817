import { type Ref, reactive, shallowReactive, watch } from 'vue'
import { wordless } from '@/api/autoConfig'
import { type APIResult, type CallOptions, dataOf, succeeded } from '@/api/createAPI'
import {
  type CountDraft,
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
import { lookOptions, shortWait, writeOnce } from '@/api/writeOnce'
import { inUnits, withUnit } from '@/features/goods/goodsRows'
import { noteOf, saysSomething } from '@/features/goods/notes'
import { quantityPrompt } from '@/features/goods/quantity'
import { goodsLabel } from '@/features/movements/goodsTexts'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { finiteNumber, parseStorageNumber, toStorageNumber } from '@/utils/amounts'
import { shelfName } from '@/utils/enums/storage/goods'
import { nameOf } from '@/utils/formats'
import { sameWrite } from '@/utils/helpers/callContext'
import { showToast } from '@/utils/helpers/common'
import { isAnomaly, verdictOf } from '../components/plans'
import type CountModal from './CountModal.vue'
import type { Run } from './useRun'

type Marking = Promise<APIResult<StorageCheckStoreMarkResult>>
interface Count {
  number: number | string
  remark?: CountDraft['remark']
}

/** For a look that nobody waits for */
const inPassing: Readonly<CallOptions> = [wordless, shortWait]

/** The server keeps one decimal. */
const isCountedAs = (count: number | string, mark?: LineMark) =>
  parseStorageNumber(mark?.number) === parseStorageNumber(toStorageNumber(count))

/** The ways to count. Whether the user may, and whether the plan is still open, is for the server to say. */
export function useMarks(run: Run, countModal: Readonly<Ref<InstanceType<typeof CountModal> | null>>) {
  const { id, tally, list, isBlind, hasShelves, inTurn, actionFailedHandler } = run
  const page = usePage()
  const dialogs = usePageDialogs()
  const user = useStaffStore()
  const isOwn = (mark?: LineMark) => mark?.staff?.id === user.info?.id

  /** Lines whose "一致" is on its way: no mask tells the user that the tap has been taken. */
  const awaited = shallowReactive(new Map<string, Promise<void>>())
  let underway = 0
  let haveOverlapped = false

  async function send(mark: () => Marking) {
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

  /** The latest mark of each line */
  const latest = new Map<string, Promise<unknown>>()

  /** Marks of one line go out as they were tapped, whatever each has to wait for: the server keeps the last to arrive. */
  function inOrder<Result>(line: Line, mark: (earlier?: Promise<unknown>) => Promise<Result>): Promise<Result> {
    const marked = mark(latest.get(line.id))
    latest.set(line.id, marked)
    return marked
  }

  /** Makes the call that marks a line, for as many tries as it takes: none counts again what has been counted. */
  function markOnce<Args extends unknown[]>(
    line: Line,
    mark: (...args: Args) => Marking,
    hasArrived: (mark: LineMark | undefined, ...args: Args) => boolean,
    look = inPassing,
  ) {
    const write = writeOnce(
      mark,
      () => lookAt(line, look),
      (_, ...args) => hasArrived(tally.markOf(line), ...args),
    )
    return (...args: Args) => send(() => write(...args))
  }

  async function agree(line: Line): Promise<void> {
    // A second tap says nothing new, unless the line was counted in between.
    if (awaited.has(line.id) && awaited.get(line.id) === latest.get(line.id)) return
    const agreed = inOrder(line, async (earlier) => {
      const andThen = sameWrite()
      await Promise.all([lookAt(line), earlier])
      if (isAnomaly(tally.markOf(line)) && !(await mayClear(line))) return
      const mark = () => markConsistent({ id, item: line.id }, 'muted')
      await andThen(markOnce(line, mark, (now) => Boolean(verdictOf(now)) && !isAnomaly(now)))
    })
    awaited.set(line.id, agreed)
    await agreed
    if (awaited.get(line.id) === agreed) awaited.delete(line.id)
  }

  /** The same goods lie on several shelves, and others have the same name. */
  function labelOf({ goodsCode, storeShelf }: Line): string {
    return [goodsLabel(goodsCode) || '当前物料', hasShelves.value && shelfName(storeShelf)].filter(Boolean).join('，')
  }

  /** Asks before something that a colleague has found is replaced. Who has left the page learns that nothing was. */
  async function mayReplace(news: string, question: { title: string; text?: string }): Promise<boolean> {
    const { status } = await inTurn(() => dialogs.confirm(question))
    if (!status.confirm && page.isClosed) showToast(`${news}，您的盘点尚未提交`)
    return status.confirm
  }

  function mayClear(line: Line): Promise<boolean> {
    const text = labelOf(line)
    const title = '当前物料已被标记为不一致，是否确认将其修改为一致？'
    return mayReplace(`“${text}”已被标记为不一致`, { title, text })
  }

  /** A colleague may have counted the line since it was loaded. Without an answer what is known counts. */
  async function lookAt(line: Line, options = inPassing) {
    const turn = tally.nextTurn()
    const same = { id, __from: 'form', _page: 1, _limit: 30, 'goodsCode.code': line.goodsCode?.code } as const
    const result = await getInfoGoodsList(same, ...options)
    const now = dataOf(result)?.list?.find((other) => other.id === line.id)
    if (now) tally.updateFromLook(turn, now)
    return result
  }

  /**
   * For a dialog that opens at once, also in a dead spot, and follows what is found meanwhile. It writes through what this
   * answers: the line is looked at once more, and what a colleague has counted since is only replaced if the user agrees.
   */
  function beginCount<Typed extends Count>(line: Line, mark: (count: Typed) => Marking) {
    let known = JSON.stringify(tally.markOf(line))
    void lookAt(line)

    async function isFree(count: Count, earlier?: Promise<unknown>): Promise<boolean> {
      // The mask keeps the count as it is asked about.
      await Promise.all([lookAt(line, lookOptions), earlier])
      const now = tally.markOf(line)
      const { number, staff, remark } = now ?? {}
      const isSame = isCountedAs(count.number, now) && !saysSomething(remark)
      if (!verdictOf(now) || isOwn(now) || isSame || JSON.stringify(now) === known) return true

      const { unit } = line.goodsCode ?? {}
      const news = `${nameOf(staff) || '同事'}已将“${labelOf(line)}”盘点为 ${inUnits(number, { unit })}`
      const title = `${news}，是否确认将其修改为 ${withUnit(finiteNumber(count.number), unit)}？`
      const isWanted = await mayReplace(news, { title, text: remark?.content })
      if (isWanted) known = JSON.stringify(now)
      return isWanted
    }

    const hasArrived = (now: LineMark | undefined, { number, remark }: Count) =>
      isOwn(now) &&
      (isBlind.value || isAnomaly(now)) &&
      isCountedAs(number, now) &&
      (!remark || JSON.stringify(noteOf(now?.remark)) === JSON.stringify(noteOf(remark)))
    const write = markOnce(line, mark, hasArrived, lookOptions)
    return (count: Typed) =>
      inOrder(line, async (earlier) => {
        const andThen = sameWrite()
        return (await isFree(count, earlier)) ? andThen(() => write(count)) : undefined
      })
  }

  async function disagree(line: Line): Promise<void> {
    const write = beginCount(line, (count: CountDraft) => markInconsistent({ id, item: line.id, ...count }, 'muted'))
    await countModal.value?.open(write, line)
  }

  async function countBlind(line: Line): Promise<void> {
    if (tally.info?.inconsistentConfirm) return
    const write = beginCount(line, ({ number }: Count) => markBlindMark({ id, item: line.id, number }, 'selfManaged'))
    const counted = () => parseStorageNumber(tally.markOf(line)?.number) || ''
    const state = reactive<{ value: number | string }>({ value: counted() })
    const stopFollowing = watch(counted, (now, before) => {
      if (state.value === before) state.value = now
    })
    await dialogs.prompt({ ...quantityPrompt, line: line.id, state, write: ({ value }) => write({ number: value }) })
    stopFollowing()
  }

  async function addFoundGoods(): Promise<void> {
    const isAdded = await countModal.value?.open((count) => send(() => markAddGoods({ id, ...count }, 'muted')))
    if (isAdded) void list.paging.refresh()
  }

  return { awaited, agree, disagree, countBlind, addFoundGoods }
}
