/*
 * Looks up fault codes in a fixed table and finds the earlier repairs of an elevator or of its
 * model. Brands, models and codes are constants shared by all companies, while the history is read
 * from the company's orders. The list and the single record both go through historyOf and so have
 * the same shape.
 */
import { timeText } from '../../clock'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { pageOf } from '../../list'
import { type Operations, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import type { Order } from '../../orders/order'

const path = '/weixin/videru.repair/'

/**
 * Ids and sourceIds follow from the place in the list, so a brand put in the middle would shift
 * those after it, and the models' ids and brandIds with them.
 */
const brand = ['合擎', '立岳', '远岚', '捷衡'].map((text, place) => ({
  id: idOf('faultBrands', place + 1),
  text,
  sourceId: String(place + 1),
}))
/**
 * Three loads for each of four brands make twelve models. They are numbered after being flattened,
 * so the count runs on across brands: sourceIds go from 101 to 112, and the second brand starts at
 * 104.
 */
const category = brand
  .flatMap(({ text, sourceId }) =>
    [800, 1000, 1200].map((load) => ({ text: `${text === '立岳' ? 'LY' : 'GS'}-${load}`, brandId: sourceId })),
  )
  .map((model, place) => ({ ...model, id: idOf('faultModels', place + 1), sourceId: String(101 + place) }))

/**
 * The first text is the meaning and the rest are remedies. The undefined in the type makes a
 * lookup deal with unknown codes.
 */
const codes: Record<string, [meaning: string, ...remedies: string[]] | undefined> = {
  E02: ['加速时过电流', '检查主回路输出是否接地或短路', '确认电机参数与铭牌一致', '检查制动器是否完全打开'],
  E30: ['电梯位置异常', '检查平层感应器与隔磁板', '检查钢丝绳是否打滑', '重新进行井道自学习'],
  E41: ['安全回路断开', '逐段检查安全回路各开关', '检查安全回路供电'],
  E42: ['运行中门锁断开', '检查层门、轿门门锁触点', '检查门刀与门球的间隙'],
}

/**
 * Fields named after the spread win over those of the same name in repairHistory. The time shown
 * is the end of the repair, or its start while it has no end, and only the first of the crew goes
 * out.
 */
const historyOf = ({ id, repairHistory, clientgroup, startTime, endTime }: Order) => ({
  id,
  ...repairHistory,
  inTime: `${timeText(endTime || startTime)}:00`,
  clientgroup: { staff: clientgroup.staff[0] },
  startTime,
  endTime,
})

/** What helps with a repair: the makers' fault codes, and what was written down at earlier repairs. */
export default function faults(company: Company): Operations {
  const orders = ordersOf(company)

  return {
    [`${path}faultLibInit`]: () => ({ brand, category }),
    [`${path}faultLibSearch`]: ({ data }) => {
      // Brought into the form of the table's keys, so " e41 " finds E41. Blanks alone pass this
      // check but are refused by the lookup below.
      const code = String(data.code || refuse('请填写故障代码'))
        .trim()
        .toUpperCase()
      const [meaning, ...remedies] = codes[code] ?? refuse(`未找到该故障代码，已收录：${Object.keys(codes).join('、')}`)
      return {
        fault_code: `<b>${code}</b>`,
        fault_info: `<p>${meaning}</p>`,
        fault_solution: `<ol>${remedies.map((remedy) => `<li>${remedy}</li>`).join('')}</ol>`,
      }
    },
    [`${path}getRepairHistoryList`]: ({ data: { id, type, keyword, _page, _limit } }) => {
      const asked = company.elevators.find(id)
      // With "same" the search covers all elevators of the model, the one asked for included. Any
      // other type stays with that one elevator.
      const alike =
        type === 'same' ? company.elevators.rows.filter(({ info }) => info.model === asked.info.model) : [asked]
      const ids = new Set(alike.map((elevator) => elevator.id))
      // Orders of these elevators that carry no repair history are left out.
      const records = orders.rows.filter(({ repairHistory, elevator }) => repairHistory && ids.has(elevator.id))
      return pageOf(records.map(historyOf), { keywords: keyword, _page, _limit, _sort: 'startTime desc' })
    },
    [`${path}getRepairHistoryInfo`]: ({ data }) => historyOf(orders.findOfType('repair', data.id)),
  }
}
