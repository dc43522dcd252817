import { toStorageNumber } from '../../../src/utils/amounts'
import { StorageCheckStoreStatus } from '../../../src/utils/enums/storage/checkStore'
import { now } from '../../clock'
import type { Company } from '../../company'
import { pageOf, rangeInTenths } from '../../list'
import { type Call, type Operations, Reply, refuse, variants } from '../../operation'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { catalogueOf } from '../../stock/catalogue'
import { isPending, stockOf } from '../../stock/stock'
import { storesOf } from '../../stock/stores'
import { stocktakingOf } from '../../stocktaking'
import { endPlan, isAnomaly, type Line, markLine, type Plan, planTypes, showPlan } from '../../stocktaking/plans'
import { seedPlans } from '../../stocktaking/seed'
import { store } from '../../uploads'

const path = '/v6/weixin.storage.checkstore/'

const peopleOf = ({ staff, extraStaff }: Plan) => [staff, ...extraStaff]
const lineOf = ({ lines }: Plan, id: unknown) => lines.find((line) => line.id === id) ?? refuse('记录不存在')

/** The goods to pick from are answered by the catalogue. */
export default function stocktaking(company: Company): Operations {
  const { plans, add, addLine, positionOf, complete } = stocktakingOf(company)
  const { stores, shelves, main, placesIn, shelfIn } = storesOf(company)
  const { movements } = stockOf(company)
  seedPlans(company)

  function openPlan({ data, staff }: Call): Plan {
    const plan = plans.find(data.id)
    if (plan.end) throw new Reply({ code: -1, msg: `盘库计划${plan.status.str}`, data: plan.status })
    return peopleOf(plan).some(({ id }) => id === staff.id) ? plan : refuse('您不是该盘库计划的参与人员')
  }

  function storeShelf({ data: { store, checkStoreId, ...request } }: Call) {
    if (checkStoreId) return pageOf(placesIn(plans.find(checkStoreId).store.id), request)
    return shelves.rows.filter(({ storeId }) => storeId === (store?.id ?? main.id))
  }

  function listPlans({ data: { staff, ...request } }: Call) {
    const rows = plans.rows.map((plan) => ({ ...showPlan(plan), people: peopleOf(plan) }))
    return pageOf(rows, { _sort: 'inTime desc', ...request, people: staff })
  }

  function listLines(call: Call) {
    const { id, mark, markType, process, number, waitConfirmOutstoreNumber, ...request } = call.data
    const plan = call.data.__from === 'form' ? openPlan(call) : plans.find(id)
    const pending = movements.rows.filter(isPending)
    const rows = plan.lines.map((line) => {
      const leaving = pending.flatMap((entry) =>
        entry.source
          .filter((part) => part.id === line.storeShelfGoodsId)
          .map((part) => ({ ...entry, logId: entry.id, number: part.number })),
      )
      const is = { marked: Boolean(line.mark), handled: Boolean(line.process), leaving: leaving.length > 0 }
      return { ...line, is, waitConfirmOutstoreLogList: leaving }
    })
    const is = { marked: mark, handled: process, leaving: waitConfirmOutstoreNumber }
    const filter = { ...request, is, 'mark.type.id': markType, number: rangeInTenths(number) }
    return { checkStoreInfo: showPlan(plan), ...pageOf(rows, filter) }
  }

  function anomalies({ data }: Call) {
    const plan = plans.find(data.id)
    return plan.lines
      .filter(isAnomaly)
      .map((line) => ({ ...line, checkStoreId: plan.id, realtimeNumber: positionOf(plan, line).number }))
  }

  function countedIn({ number }: Fields): number {
    return number !== '' && Number(number) >= 0 ? Math.round(toStorageNumber(number)) : refuse('请输入盘点数量')
  }

  /** Goods that the plan lists after all are counted in their line. */
  function foundLine(plan: Plan, data: Fields): Line {
    const goodsCode = catalogueOf(company).goods.find(data.goodsCode?.id ?? refuse('请选择物料'))
    const shelf = shelfIn(plan.store.id, data.storeShelf)
    const isIt = (line: Line) => line.goodsCode === goodsCode && (line.storeShelf || undefined)?.id === shelf?.id
    const listed = plan.lines.find(isIt)
    if (listed) return listed
    const line = addLine({ goodsCode, storeShelf: shelf ?? '', number: 0 })
    const { id, number } = positionOf(plan, line)
    if (number > 0) Object.assign(line, { number, storeShelfGoodsId: id })
    plan.lines.unshift(line)
    return line
  }

  function mark(call: Call) {
    const { data, staff } = call
    const plan = openPlan(call)
    if (plan.inconsistentConfirm) refuse('盘库结果已锁定')
    const counted = data.__type === 'consistent' ? undefined : countedIn(data)
    const line = data.__type === 'addGoods' ? foundLine(plan, data) : lineOf(plan, data.item)
    const number = counted ?? line.number
    const agrees = data.__type !== 'inconsistent' && number === line.number
    markLine(plan, line, { number, staff: refer(staff), time: now() }, agrees, data.remark)
    return { checkStoreInfo: showPlan(plan), markCheckStoreGoodsList: [{ id: line.id, mark: line.mark }] }
  }

  const change = (fields: (data: Fields) => Partial<Plan>) => (call: Call) =>
    void Object.assign(openPlan(call), fields(call.data))

  return {
    ...variants(`${path}init`, {
      upload: ({ files }) => files.map(store),
      store: ({ data }) => stores.list(data),
      type: ({ data }) => pageOf(Object.values(planTypes), data),
      storeShelf,
    }),
    [`${path}add`]: ({ data, staff }) => add(refer(staff), data).id,
    ...variants(`${path}add`, {
      extraStaff: (call) => Object.assign(openPlan(call), { extraStaff: call.data.extraStaff }).extraStaff,
    }),
    [`${path}getList`]: listPlans,
    [`${path}getInfo`]: ({ data }) => showPlan(plans.find(data.id)),
    ...variants(`${path}getInfo`, { goods: listLines, inconsistent: anomalies }),
    ...variants(`${path}mark`, {
      consistent: mark,
      inconsistent: mark,
      blindMark: mark,
      addGoods: mark,
      remark: change(({ remark }) => ({ remark })),
    }),
    ...variants(`${path}process`, {
      inconsistentConfirm: change(() => ({ inconsistentConfirm: true })),
      inconsistentResult(call) {
        lineOf(openPlan(call), call.data.item).process = { staff: refer(call.staff), remark: call.data.remark }
      },
    }),
    ...variants(`${path}end`, {
      complete: (call) => complete(openPlan(call), refer(call.staff), call.data.remark),
      cancel: (call) => endPlan(openPlan(call), StorageCheckStoreStatus.canceled, call.data.remark),
    }),
  }
}
