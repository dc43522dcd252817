import { Collection, type Reference } from './collection'
import type { Fields } from './request'
import { Sessions } from './sessions'

interface Department {
  id: string
  name: string
  /** The department above, "0" at the top. */
  fid: string
  level: number
  /** The names from the top department down to this one. */
  mergeName: string[]
}

interface Binding {
  openid: string
  nickname: string
}

export interface Staff {
  id: string
  name: string
  mobile: string
  headimgurl: string
  status: Reference
  client: Reference
  /** The department with the way to it from the top. */
  clientTeam: { id: string; name: string; top: { id: string; fid: string; name: string }[] }
  place: Reference
  area: Reference
  platformId: string
  isManager: boolean
  workPermissions: string[]
  weixinBindInfo: Binding | null
  appleBindInfo: Binding | null
  exam: { favorite: string[] }
}

interface Area {
  id: string
  aid: string
  pid: string
  level: number
  mergename: string
}

interface Named {
  id: string
  name: string
}

/** What each maintenance company does for a building or its owner, by the company's id. */
interface Served {
  elevator: Record<string, { count: number }>
  client: { id: string; wbChargeMan: Reference[] }[]
}

interface Wygroup extends Named, Served {
  area: Reference
  address: string
  chargeMan: string
  phone: string
  unitPhone: string
  plot: number
  inTime: number
}

interface Plot extends Named, Served {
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
  wbstaff: { name: string; mobile: string }[]
  wystaff: { name: string; mobile: string }[]
  contract: Fields | null
}

interface Elevator {
  id: string
  info: { position: string }
  plot: Reference
}

const client = { id: 'c00000000000000000000001', str: '青禾电梯维保有限公司' }
export const platformId = 'c10000000000000000000001'

export const inService = { id: '62cf76611dbdbe28ff160a22', str: '在职' }
const resigned = { id: '62cf76741dbdbe292f1c86e2', str: '离职' }

/** 保养, 维修, 巡查, 电梯定位 */
const fieldWork = [
  '5b5fcdbd1dbdbe72dd3cf302',
  '5b5fcdae1dbdbe6b8a598132',
  '5b5fcdc61dbdbe72746f5c02',
  '5b5fcdd21dbdbe6b8b047eb2',
]

/** What the staff of the company may do only as managers. */
const managersOnly = /^\/weixin\/videru\.basic\..+\/(add|edit|del)$|^\/special\/v6\/storage\//

export function mayUse(staff: Staff, permissionKey: string): boolean {
  return staff.isManager || !managersOnly.test(permissionKey)
}

export function refer({ id, name }: Named): Reference {
  return { id, str: name }
}

export type Company = ReturnType<typeof createCompany>

/** An elevator maintenance company with its people and the buildings in its care. */
export function createCompany() {
  const departments = new Collection<Department>('a1')
  const places = new Collection<Named>('a2')
  const staff = new Collection<Staff>('a3')
  const areas = new Collection<Area>('a4')
  const wygroups = new Collection<Wygroup>('a5')
  const plots = new Collection<Plot>('a6')
  const elevators = new Collection<Elevator>('a7')

  const openDepartment = (name: string, above?: Department) =>
    departments.add({
      name,
      fid: above?.id ?? '0',
      level: above ? above.level + 1 : 0,
      mergeName: [...(above?.mergeName ?? []), name],
    })
  const company = openDepartment('青禾电梯')
  const firstTeam = openDepartment('维保一部', company)
  const secondTeam = openDepartment('维保二部', company)
  const warehouse = openDepartment('库房', company)

  const manager = places.add({ name: '部门经理' })
  const mechanic = places.add({ name: '维保工' })
  const storekeeper = places.add({ name: '库管员' })

  const openArea = (aid: string, pid: string, mergename: string) =>
    areas.add({ aid, pid, level: mergename.split(',').length, mergename })
  openArea('330000', '0', '浙江省')
  openArea('330100', '330000', '浙江省,杭州市')
  const westLake = openArea('330106', '330100', '浙江省,杭州市,西湖区')
  const riverside = openArea('330108', '330100', '浙江省,杭州市,滨江区')
  const inWestLake = { id: westLake.id, str: westLake.mergename }
  const inRiverside = { id: riverside.id, str: riverside.mergename }

  const hire = (name: string, mobile: string, team: Department, place: Named, more: Partial<Staff> = {}) =>
    staff.add({
      name,
      mobile,
      headimgurl: '',
      status: inService,
      client,
      clientTeam: { id: team.id, name: team.name, top: team === company ? [company] : [company, team] },
      place: refer(place),
      area: inWestLake,
      platformId,
      isManager: false,
      workPermissions: fieldWork,
      weixinBindInfo: null,
      appleBindInfo: null,
      exam: { favorite: [] },
      ...more,
    })
  const wang = hire('王建国', '13800000001', company, manager, { isManager: true })
  const li = hire('李明', '13800000002', firstTeam, mechanic, {
    weixinBindInfo: { openid: 'weixin-liming', nickname: '明明' },
  })
  const chen = hire('陈志强', '13800000003', firstTeam, mechanic, {
    appleBindInfo: { openid: 'apple-chen', nickname: '志强' },
  })
  hire('赵晓燕', '13800000004', secondTeam, mechanic)
  hire('孙丽', '13800000005', warehouse, storekeeper, { workPermissions: [] })
  hire('周海', '13800000006', secondTeam, mechanic, { status: resigned })

  const own = (name: string, area: Reference, address: string, chargeMan: string, phone: string) =>
    wygroups.add({
      name,
      area,
      address,
      chargeMan,
      phone,
      unitPhone: phone.replace('139', '0571-86'),
      plot: 0,
      elevator: {},
      client: [{ id: client.id, wbChargeMan: [refer(wang)] }],
      inTime: Date.parse('2025-03-01') / 1000 + wygroups.rows.length * 86400,
    })
  const wanhe = own('万和物业服务有限公司', inWestLake, '翠湖路18号', '钱国庆', '13900000001')
  const binjiang = own('江畔物业管理有限公司', inRiverside, '江畔大道66号', '吴晓东', '13900000002')

  const build = (name: string, wygroup: Wygroup, area: Reference, address: string, lat: number, lng: number) => {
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
        time: Date.parse('2025-04-01') / 1000,
      },
      date: Date.parse('2027-06-30') / 1000,
      inTime: Date.parse('2025-04-01') / 1000 + plots.rows.length * 86400,
      elevator: {},
      allElevator: 0,
      staffElevatorCount: 0,
      client: wygroup.client,
      wbstaff: [li, chen],
      wystaff: [{ name: wygroup.chargeMan, mobile: wygroup.phone }],
      contract: null,
    })
  }
  const garden = build('翠湖花园', wanhe, inWestLake, '翠湖路88号', 30.2741, 120.1302)
  const tower = build('文溪商务大厦', wanhe, inWestLake, '文溪路16号', 30.2803, 120.1187)
  const river = build('江畔名苑', binjiang, inRiverside, '江畔大道300号', 30.2086, 120.2119)

  const install = (plot: Plot, wygroup: Wygroup, ...positions: string[]) => {
    for (const position of positions) elevators.add({ info: { position }, plot: refer(plot) })
    plot.elevator[client.id] = { count: positions.length }
    plot.allElevator = positions.length
    plot.staffElevatorCount = 1
    wygroup.elevator[client.id] = { count: (wygroup.elevator[client.id]?.count ?? 0) + positions.length }
  }
  install(garden, wanhe, '1幢1单元', '1幢2单元', '2幢1单元')
  install(tower, wanhe, '1号客梯', '2号客梯', '消防梯')
  install(river, binjiang, '3幢东梯', '3幢西梯')

  return { departments, places, staff, areas, wygroups, plots, elevators, sessions: new Sessions(staff) }
}
