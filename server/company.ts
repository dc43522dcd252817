import { createBuildings } from './buildings'
import { Collection } from './collection'
import { type Department, keepsStores, type Staff, storekeepersPlace } from './people'
import { refer } from './reference'
import { Sessions } from './sessions'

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

export type Company = ReturnType<typeof createCompany>

/** An elevator maintenance company with its people and the buildings in its care. */
export function createCompany() {
  const departments = new Collection<Department>('departments')
  const places = new Collection<Named>('places')
  const staff = new Collection<Staff>('staff')
  const areas = new Collection<Area>('areas')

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
  const storekeeper = places.add({ name: storekeepersPlace })

  const openArea = (aid: string, pid: string, mergename: string) =>
    areas.add({ aid, pid, level: mergename.split(',').length, mergename })
  openArea('330000', '0', '浙江省')
  openArea('330100', '330000', '浙江省,杭州市')
  const westLake = openArea('330106', '330100', '浙江省,杭州市,西湖区')
  const riverside = openArea('330108', '330100', '浙江省,杭州市,滨江区')
  const uptown = openArea('330105', '330100', '浙江省,杭州市,拱墅区')
  const suburb = openArea('330110', '330100', '浙江省,杭州市,余杭区')
  const inArea = ({ id, mergename }: Area) => ({ id, str: mergename })

  const hire = (name: string, mobile: string, team: Department, place: Named, more: Partial<Staff> = {}) =>
    staff.add({
      name,
      mobile,
      headimgurl: '',
      status: inService,
      client,
      clientTeam: { id: team.id, name: team.name, top: team === company ? [company] : [company, team] },
      place: refer(place),
      area: inArea(westLake),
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
  const zhao = hire('赵晓燕', '13800000004', secondTeam, mechanic)
  hire('孙丽', '13800000005', warehouse, storekeeper, { workPermissions: [] })
  hire('周海', '13800000006', secondTeam, mechanic, { status: resigned })

  const buildings = createBuildings({
    client,
    places: [
      { area: inArea(westLake), lat: 30.2594, lng: 120.1303 },
      { area: inArea(riverside), lat: 30.2084, lng: 120.2118 },
      { area: inArea(uptown), lat: 30.3191, lng: 120.1419 },
      { area: inArea(suburb), lat: 30.4191, lng: 120.2994 },
    ],
    manager: wang,
    crews: [[li, chen], [li, chen], [zhao], [li], [zhao], [chen], [zhao]],
  })

  /** The paths and permission keys that only managers may use. An area adds its own. */
  const managersOnly = [/^\/weixin\/videru\.basic\..+\/(add|edit|del)$/, /^\/special\/v6\/storage\//]
  /** Of those, what the storekeeper needs too: prices, the catalogue and the suppliers */
  const storekeepersToo = /^\/special\/v6\/storage\/|^\/v6\/weixin\.storage\.(goodscode|supplier)\//
  const mayUse = (member: Staff, key: string) =>
    member.isManager ||
    (keepsStores(member) && storekeepersToo.test(key)) ||
    !managersOnly.some((keys) => keys.test(key))

  return { departments, places, staff, areas, ...buildings, sessions: new Sessions(staff), managersOnly, mayUse }
}
