import { timeOf, timeOn } from '../clock'
import { Collection } from '../collection'
import { type Company, inService, platformId } from '../company'
import type { Operations } from '../operation'
import { type Reference, refer } from '../reference'
import { inRegions } from '../regions'
import type { Fields } from '../request'

interface CardType {
  id: string
  title: string
}

interface WyStaff {
  id: string
  name: string
  mobile: string
  role: Reference | null
  status: Reference
  place: Reference | null
  isManager: number
  plot: Reference[]
  card: { type: CardType; code: string; endTime: number }[]
  remark: string
  openid: Record<string, { status: boolean }>
  wygroup: string
}

interface Contract {
  id: string
  /** The property unit. */
  wygroup: string
  plot: Reference
  name: string
  chargeMan: Reference
  elevatorCount: number
  maintainSpace: string
  type: Reference
  startTime: number
  endTime: number
}

const cardType: CardType[] = [
  { id: 'a10000000000000000000001', title: '电梯安全管理证' },
  { id: 'a10000000000000000000002', title: '电梯作业人员证' },
]
const places = [
  { id: 'a20000000000000000000001', name: '安全主管' },
  { id: 'a20000000000000000000002', name: '安全管理员' },
]

/** The property units with their contracts and safety staff. */
export default function wygroup({ wygroups, plots, staff, areas }: Company): Operations {
  const people = new Collection<WyStaff>('wygroupStaff')
  const contracts = new Collection<Contract>('wygroupContracts')

  for (const [index, unit] of wygroups.rows.entries()) {
    const own = plots.rows.filter((plot) => plot.wygroup.id === unit.id).map(refer)
    people.add({
      name: unit.chargeMan,
      mobile: unit.phone,
      role: { id: '1', str: '安全管理员' },
      status: inService,
      place: refer(places[1]!),
      isManager: 1,
      plot: own,
      card: [{ type: cardType[0]!, code: `TS8401${index}20230058`, endTime: timeOf('00:00', -280) }],
      remark: '',
      openid: { [platformId]: { status: index === 0 } },
      wygroup: unit.id,
    })
    for (const plot of own) {
      contracts.add({
        wygroup: unit.id,
        plot,
        name: `${plot.str}电梯维护保养合同`,
        chargeMan: refer(staff.rows[0]!),
        elevatorCount: plots.find(plot.id).allElevator,
        maintainSpace: '15天',
        type: { id: '1', str: '半包' },
        startTime: timeOf('00:00', 180),
        endTime: plots.find(plot.id).date,
      })
    }
  }

  const path = '/weixin/videru.basic.wygroup/'
  const personOf = ({ card = [], ...fields }: Fields) => ({
    ...fields,
    card: card.map((one: Fields) => ({ ...one, endTime: timeOn(one.endTime) })),
  })
  return {
    ...inRegions(wygroups.operations(path), areas),
    [`${path}contractGetList`]: ({ data: { id, ...request } }) => contracts.list({ ...request, wygroup: id }),
    [`${path}staffInit`]: () => ({ place: places, cardType }),
    [`${path}staffGetList`]: ({ data: { id, ...request } }) => people.list({ ...request, wygroup: id }),
    [`${path}staffFind`]: ({ data }) => people.find(data.id),
    [`${path}staffAdd`]: ({ data }) =>
      void people.add({ role: null, openid: {}, status: inService, ...personOf(data) } as unknown as Omit<
        WyStaff,
        'id'
      >),
    [`${path}staffEdit`]: ({ data }) => void people.edit(personOf(data)),
    [`${path}staffDel`]: ({ data }) => people.remove(data.id),
  }
}
