import type { ElevatorInfo, ElevatorRecord } from '../src/api/basic/elevator'
import type { OrderRecord, OrderTypeId } from '../src/api/order/records'
import { ElevatorRunStatus, ElevatorType } from '../src/utils/enums/basic/elevator'
import type { EnumKeys } from '../src/utils/enums/EnumMaker'
import { day, dayOf, now, timeOf, timeOn } from './clock'
import { Collection } from './collection'
import type { Staff } from './people'
import { type Reference, refer } from './reference'
import type { Fields } from './request'

/** What each maintenance company does for a building or its owner, by the company's id. */
interface Served {
  id: string
  name: string
  elevator: Record<string, { count: number }>
  client: { id: string; wbChargeMan: Reference[] }[]
}

interface Wygroup extends Served {
  area: Reference
  address: string
  chargeMan: string
  phone: string
  unitPhone: string
  plot: number
  inTime: number
}

export interface Plot extends Served {
  area: Reference
  wygroup: Reference
  address: string
  unitPhone: string
  unitPhoneBox: string[]
  gps: { location: { lat: number; lng: number }; formatted_address: string; time: number }
  date: number
  inTime: number
  allElevator: number
  staffElevatorCount: number
  wbstaff: { id: string; name: string; mobile: string }[]
  wystaff: { name: string; mobile: string }[]
  contract: Fields | null
}

export interface Elevator extends Omit<ElevatorRecord, 'orderStatus'> {
  info: ElevatorInfo
  orderStatus: Record<OrderTypeId, OrderRecord | null>
  plot: Reference & { area: Reference }
  /** The department in charge */
  clientTeam: Reference
  clientgroup: { str: string; staff: Reference[] }
  inTime: number
}

type TypeName = (typeof ElevatorType)[typeof EnumKeys][number]
type Position = [position: string, type: TypeName]

const numbered = (count: number, name: string, type: TypeName): Position[] =>
  Array.from({ length: count }, (_, index) => [`${index + 1}号${name}`, type])

const homes = {
  names: ['花园', '雅苑', '公寓', '家园', '新村'],
  positions: (size: number): Position[] =>
    Array.from({ length: 8 + size * 3 }, (_, index) => [
      `${Math.floor(index / 2) + 1}幢${(index % 2) + 1}单元`,
      'ke_ti',
    ]),
}
const offices = {
  names: ['商务大厦', '国际酒店', '创业园', '金融中心', '会展中心'],
  positions: (size: number) => [
    ...numbered(3 + size, '客梯', 'ke_ti'),
    ...numbered(2, '消防梯', 'huo_ti'),
    ...numbered(size, '传菜梯', 'can_ti'),
  ],
}
const shops = {
  names: ['广场', '购物中心', '家居城', '生活馆', '农贸市场'],
  positions: (size: number) => [
    ...numbered(4 + size, '扶梯', 'fu_ti'),
    ...numbered(2, '观光梯', 'guan_guang_ti'),
    ...numbered(size, '坡道', 'zi_dong_ren_xing_dao'),
    ...numbered(1, '卸货口货梯', 'huo_ti'),
  ],
}
const hospitals = {
  names: ['康复医院', '妇幼保健院', '口腔医院', '体检中心', '社区卫生服务中心医技综合楼（原第三门诊部）'],
  positions: (size: number) => [
    ...numbered(2 + size, '病床梯', 'yi_yong_ti'),
    ...numbered(2, '门诊客梯', 'ke_ti'),
    ...numbered(1, '药品梯', 'za_wu_ti'),
  ],
}

const units = [
  { name: '晴川物业管理有限公司', chargeMan: '郑云', sites: homes },
  { name: '锦和物业服务有限公司', chargeMan: '冯立群', sites: homes },
  { name: '安居里物业服务有限公司', chargeMan: '许文静', sites: homes },
  { name: '博远楼宇管理有限公司', chargeMan: '沈浩', sites: offices },
  { name: '汇民商业管理有限公司', chargeMan: '韩冬梅', sites: shops },
  { name: '康宁医疗后勤服务有限公司', chargeMan: '杨帆', sites: hospitals },
]
const words = ['晴川', '云杉', '枫桥', '清溪', '松风', '明月', '兰亭', '望江', '锦绣', '听泉']
const brands = ['合擎', '立岳', '远岚', '捷衡']

/** When the company took over its first building, and some weeks later the papers of the others */
const start = timeOf('00:00', 640)

interface Surroundings {
  client: Reference
  /** Regions with their middle */
  places: { area: Reference; lat: number; lng: number }[]
  manager: Staff
  /** Who looks after the elevators, in groups of one department */
  crews: Staff[][]
}

/** The property units, their plots and some hundred elevators: always the same ones, with times before today. */
export function createBuildings({ client, places, manager, crews }: Surroundings) {
  const wygroups = new Collection<Wygroup>('wygroups')
  const plots = new Collection<Plot>('plots')
  const elevators = new Collection<Elevator>('elevators')
  const placeAt = (index: number) => places[index % places.length]!

  function own(name: string, area: Reference, address: string, chargeMan: string, phone: string) {
    return wygroups.add({
      name,
      area,
      address,
      chargeMan,
      phone,
      unitPhone: phone.replace('13900', '0571-86'),
      plot: 0,
      elevator: {},
      client: [{ id: client.id, wbChargeMan: [refer(manager)] }],
      inTime: start + wygroups.rows.length * day,
    })
  }

  function build(name: string, wygroup: Wygroup, area: Reference, address: string, lat: number, lng: number) {
    wygroup.plot += 1
    return plots.add({
      name,
      area,
      address,
      wygroup: refer(wygroup),
      unitPhone: wygroup.unitPhone,
      unitPhoneBox: [],
      gps: {
        location: { lat, lng },
        formatted_address: area.str.replaceAll(',', '') + address,
        time: start + 30 * day,
      },
      date: contractEnd(plots.rows.length),
      inTime: start + (30 + plots.rows.length) * day,
      elevator: {},
      allElevator: 0,
      staffElevatorCount: 0,
      client: wygroup.client,
      wbstaff: crews[plots.rows.length % crews.length]!,
      wystaff: [{ name: wygroup.chargeMan, mobile: wygroup.phone }],
      contract: null,
    })
  }

  /** Counts an elevator in at its plot and property unit, or out. */
  function tally({ plot: { id } }: Elevator, change: 1 | -1) {
    const plot = plots.find(id)
    plot.allElevator += change
    plot.staffElevatorCount += change
    for (const { elevator } of [plot, wygroups.find(plot.wygroup.id)]) {
      elevator[client.id] = { count: (elevator[client.id]?.count ?? 0) + change }
    }
  }

  function install(plot: Plot, positions: Position[]) {
    for (const [position, type] of positions) {
      const index = elevators.rows.length
      const crew = crews[plots.rows.indexOf(plot) % crews.length]!
      const elevator = elevators.add({
        ...usage(index),
        ...dataSheet(index, position, type),
        plot: { ...refer(plot), area: plot.area },
        wygroup: plot.wygroup,
        contract: { space: '15天', endDate: plot.date },
        clientTeam: refer(crew[0]!.clientTeam),
        clientgroup: {
          str: client.str,
          staff: index % 41 === 12 ? [] : crew.map(refer),
        },
        gps: index % 13 === 2 ? undefined : { ...plot.gps, time: index % 13 === 7 ? 0 : plot.gps.time },
      })
      tally(elevator, 1)
    }
  }

  const [first, second] = [placeAt(0).area, placeAt(1).area]
  const wanhe = own('万和物业服务有限公司', first, '翠湖路18号', '钱国庆', '13900000001')
  const binjiang = own('江畔物业管理有限公司', second, '江畔大道66号', '吴晓东', '13900000002')
  const garden = build('翠湖花园', wanhe, first, '翠湖路88号', 30.2741, 120.1302)
  const tower = build('文溪商务大厦', wanhe, first, '文溪路16号', 30.2803, 120.1187)
  const river = build('江畔名苑', binjiang, second, '江畔大道300号', 30.2086, 120.2119)
  install(garden, [
    ['1幢1单元', 'ke_ti'],
    ['1幢2单元', 'ke_ti'],
    ['2幢1单元', 'ke_ti'],
  ])
  install(tower, [...numbered(2, '客梯', 'ke_ti'), ['消防梯', 'huo_ti']])
  install(river, [
    ['3幢东梯', 'ke_ti'],
    ['3幢西梯', 'ke_ti'],
  ])

  for (const [place, { name, chargeMan, sites }] of units.entries()) {
    const unit = own(name, placeAt(place).area, `${words[place]}路${place * 12 + 6}号`, chargeMan, `1390000001${place}`)
    for (const [size, kind] of sites.names.entries()) {
      const word = words[(place * 5 + size) % words.length]!
      const { area, lat, lng } = placeAt(place + size)
      const address = `${word}路${place * 20 + size * 7 + 3}号`
      const site = sites === homes ? homes.names[(place + size) % homes.names.length] : kind
      const plot = build(word + site, unit, area, address, lat + place / 400, lng + size / 300)
      install(plot, sites.positions(size))
    }
  }
  return { wygroups, plots, elevators, tally }
}

/** The contracts of a few plots have just ended, or will within the next months. */
function contractEnd(place: number): number {
  return place >= 8 && place % 4 === 0 ? timeOf('00:00', (11 - place) * 4) : timeOf('00:00', -185)
}

/** The life of an elevator. Some were never maintained, repaired or inspected. */
function usage(index: number) {
  // No more work is open than three mechanics can have at hand.
  const run =
    (index < 40 && index % 17 === 3 && ElevatorRunStatus.in_maintain) ||
    (index < 130 && index % 23 === 5 && ElevatorRunStatus.in_repair) ||
    (index < 130 && index % 29 === 7 && ElevatorRunStatus.need_repair) ||
    (index % 31 === 11 && ElevatorRunStatus.unable) ||
    ElevatorRunStatus.normal
  // Some of the work that is due today has been done in the last hours.
  const hoursAgo = (least: number) => now() - (least + (index % 4)) * 3600 - (index % 50) * 60
  const daysAgo = 1 + ((index * 7) % 18)
  const isAtHand = run === ElevatorRunStatus.normal && index > 10
  const maintained = isAtHand && daysAgo === 15 && index % 5 < 2 ? hoursAgo(2) : timeOf('09:30', daysAgo)
  const repaired = isAtHand && index % 90 === 14 ? hoursAgo(5) : timeOf('14:10', 1 + ((index * 11) % 200))
  return {
    inTime: start + 31 * day + index * 3600,
    status: { run: { id: run.id, str: run.str } },
    stopMaintain: index % 37 === 9 ? 1 : 0,
    lastMaintain: index % 19 === 4 ? undefined : { time: maintained },
    nextMaintain: timeOn(dayOf(maintained)) + 15 * day,
    lastRepair: { time: index % 3 === 0 ? 0 : repaired },
    lastInspectTime: index % 97 === 6 ? undefined : timeOf('10:20', 1 + ((index * 13) % 90)),
    orderStatus: { maintain: null, repair: null, inspect: null },
  }
}

/** What stands in an elevator's papers. */
function dataSheet(index: number, position: string, type: TypeName) {
  const brand = brands[index % brands.length]!
  const number = String(index + 1).padStart(4, '0')
  const yearBuilt = Number(dayOf(now()).slice(2, 4)) - 14 + (index % 12)
  const built = timeOn(`20${yearBuilt}-0${1 + (index % 9)}-15`)
  const inspected = now() - (20 + ((index * 29) % 400)) * day
  const selfTested = now() - (15 + ((index * 31) % 365)) * day
  const { id, str } = ElevatorType[type]
  return {
    info: {
      position,
      type: { id, str },
      useNumber: `梯11浙A${number}(${yearBuilt})`,
      saveCode: `33${number}`,
      regNumber: `3110330106${built}`.slice(0, 16) + number,
      classA: { id: '1', str: type === 'fu_ti' ? '自动扶梯' : '曳引驱动电梯' },
      brand: { id: String(index % brands.length), str: brand },
      make: `${brand}电梯制造有限公司`,
      construct: `${brand}电梯工程有限公司`,
      regUnit: '杭州市市场监督管理局',
      model: `${brand === '立岳' ? 'LY' : 'GS'}-${800 + (index % 4) * 200}`,
      factoryNumber: `F${built % 100000}${number}`,
      runCount: index % 5 === 0 ? '' : 12000 + index * 37,
      makeDate: built,
      checkDate: index % 4 === 0 ? 0 : inspected,
      speedLimiter: inspected + (index % 10 === 9 ? 365 : 730) * day,
      load: 1000,
      layers: '18层18站',
    },
    other: {
      driveMode: { id: '1', str: '曳引驱动' },
      load: '1000kg',
      speed: '1.75m/s',
      layers: '18层18站18门',
      controlMode: { id: '2', str: '集选控制' },
    },
    check: {
      qualifyDate: built + 90 * day,
      testDate: inspected,
      nextTestdate: inspected + 365 * day,
      selfTestDate: selfTested,
      nextSelfTestDate: selfTested + 365 * day,
    },
    elevatorCheckPlanBox: index % 7 === 3 ? undefined : { data: inspectionYears(built) },
    elevatorSafeBox:
      index % 6 === 0
        ? []
        : [{ code: `PZ2026${number}`, startTime: inspected, endTime: inspected + 365 * day, remark: '电梯责任险' }],
  }
}

/** Years after the supervision inspection in which the authority inspects. In the others the elevator is self-tested. */
const inspections = [1, 4, 7, 9, 11, 13, 15]

function inspectionYears(built: number) {
  const start = new Date(built * 1000).getFullYear()
  return Array.from({ length: 15 }, (_, place) => ({
    year: start + place + 1,
    type: inspections.includes(place + 1) ? 'test' : 'selfTest',
  }))
}
