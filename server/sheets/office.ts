/*
 * Stores one company's sheets of three kinds together with their lines, and runs their approval.
 * `submit` turns the yuan and unit counts of a request into fen and tenths, opens the approval and
 * send flows, and files the sheet as pending. `decide` then records one person's answer and either
 * hands the sheet on or settles its status, while `cancel` voids it. A call that breaks a rule
 * ends in `refuse`, which throws.
 */
import type { SheetKind } from '../../src/api/storage/relevancy'
import { divide, sum, toFen, toStorageNumber } from '../../src/utils/amounts'
import { now, timeOn } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import { refuse } from '../operation'
import type { Staff } from '../people'
import { refer } from '../reference'
import type { Fields } from '../request'
import { catalogueOf } from '../stock/catalogue'
import { askNext, copyTo, flowsFor, personOf } from './flows'
import { isServed } from './progress'
import { type Line, type Sheet, statusesOf } from './records'

/** What the lines of a request, which are in yuan, come to in fen. */
export const amountOf = (lines: Fields[] = []) =>
  sum(lines.flatMap(({ totalSellPrice, totalInstallPrice }) => [toFen(totalSellPrice), toFen(totalInstallPrice)]))

/**
 * Here `number` is still the unit count as sent, not tenths. Two units with totals of 100 and 20
 * yuan give 10000 and 2000 fen, so 5000 and 1000 a unit and a `totalPrice` of 12000.
 */
function quotedPrices({ name, number, totalSellPrice, totalInstallPrice }: Fields) {
  const [sell, install] = [toFen(totalSellPrice), toFen(totalInstallPrice)]
  return {
    name,
    sellPrice: divide(sell, number),
    installPrice: divide(install, number),
    totalSellPrice: sell,
    totalInstallPrice: install,
    totalPrice: sell + install,
  }
}

function quotationHead({ template, project, date, receiveTime, goodsCodeList }: Fields) {
  if (!template) refuse('请选择报价模板')
  if (!project) refuse('请选择项目')
  return { date: timeOn(date), receiveTime: timeOn(receiveTime), totalPrice: amountOf(goodsCodeList), files: [] }
}

export type SheetOffice = ReturnType<typeof sheetOffice>

/** Keeps the sheets, and moves them through their approval. It takes requests as the app sends them. */
export function sheetOffice(company: Company) {
  const sheets = {
    applysheet: new Collection<Sheet>('applysheets'),
    procurementsheet: new Collection<Sheet>('procurementsheets'),
    offersheet: new Collection<Sheet>('offersheets'),
  }
  const lines = new Collection<Line>('sheetLines')
  const personNamed = (named?: { id: string } | null) => (named ? personOf(company.staff.find(named.id)) : undefined)

  function addLine(kind: SheetKind, sent: Fields): Line {
    const { goodsCode, unknown, number, price, remark, relevancy } = sent
    return lines.add({
      goodsCode: goodsCode ? catalogueOf(company).goods.find(goodsCode.id) : null,
      unknown: unknown && { info: unknown.info, history: [] },
      number: toStorageNumber(number),
      remark,
      relevancy,
      ...(kind === 'procurementsheet' && { price: toFen(price) }),
      ...(kind === 'offersheet' && quotedPrices(sent)),
    })
  }

  function submit(kind: SheetKind, staff: Staff, request: Fields): Sheet {
    const head = kind === 'offersheet' && quotationHead(request)
    const flows = flowsFor(company, kind, staff, amountOf(request.goodsCodeList))
    if (!askNext(flows.approval, personNamed(request.approval))) refuse('请选择审核人')
    // The order of the spreads matters: `head` replaces the date texts with times, and `flows`
    // replaces the person sent as `approval` with the flow itself. For other kinds `head` is false
    // and adds nothing.
    return sheets[kind].add({
      ...request,
      ...head,
      ...flows,
      kind,
      staff: refer(staff),
      inTime: now(),
      status: statusesOf(kind).pending,
      goodsCodeList: request.goodsCodeList.map((line: Fields) => addLine(kind, line)),
    })
  }

  function decide(
    sheet: Sheet,
    staff: Staff,
    result: 'agreed' | 'refused',
    { content, imageList, next }: Fields,
    time = now(),
  ): void {
    const state = sheet.approval.currentState
    if (!state.staff.some(({ id }) => id === staff.id)) refuse('当前不需要您审核')
    const status = statusesOf(sheet.kind)[result]
    state.history.push({ ...personOf(staff), ...{ content, imageList }, status, time })
    // Nobody is left to decide at this step, so a second answer from the same person is refused
    // above unless a later step asks them.
    state.staff = []
    // With a next approver the sheet keeps its pending status. A refusal skips this check and
    // settles the sheet at once, without sending copies.
    if (result === 'agreed' && askNext(sheet.approval, personNamed(next))) return
    sheet.status = status
    if (result === 'agreed') copyTo(sheet.send)
  }

  function cancel(sheet: Sheet, staff: Staff, reason: Fields): void {
    if (sheet.cancel) refuse('该单据已作废')
    // For a quotation only deliveries count here, as they are the last of its `ways`; a stock-out
    // alone doesn't block the cancelling.
    if (isServed(company, sheet)) refuse('物料已经发生变动，不能作废')
    sheet.approval.currentState.staff = []
    sheet.status = statusesOf(sheet.kind).canceled
    sheet.cancel = { staff: personOf(staff), time: now(), reason }
  }

  return { ...sheets, lines, submit, decide, cancel }
}
