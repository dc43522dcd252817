/*
 * Fills the sales and installation records of a company when they are first asked for, and edits
 * the ledger's first three projects in place on the way. Each of these is described, which also
 * makes its elevators and log entries, and is then led through a sales track with a visit in each
 * stage. The first one also gets installation items, which pick from its elevators and so have to
 * come after them. A further, cancelled project goes into the ledger last, without track or
 * elevators.
 */
import { ProjectBusinessType } from '../../src/utils/enums/accountant/project'
import { timeOf } from '../clock'
import type { Company } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { ledgerOf } from '../ledger'
import type { Project } from '../ledger/records'
import type { Staff } from '../people'
import { refer } from '../reference'
import { shared } from '../shared'
import { store } from '../uploads'
import { ProjectWork } from './records'
import { installTemplates, stagesOf, trackTemplates } from './templates'

/**
 * Both files are stored once, when the module loads, and the visits and filled-in nodes below
 * share them.
 */
const photo = store(new File([machineRoom], '井道.svg', { type: 'image/svg+xml' }))
const minutes = store(new File(['梯型与工期已确认'], '会议纪要.txt', { type: 'text/plain;charset=utf-8' }))
/**
 * `refer` reads a `name`, while levels and reasons carry a `title`, so they get their references
 * here.
 */
const titled = ({ id, title }: { id: string; title: string }) => ({ id, str: title })

export const projectWorkOf = shared((company) => {
  const work = new ProjectWork()
  for (const title of ['重点项目', '一般项目', '储备项目']) work.levels.add({ title })
  for (const title of ['价格原因', '项目停建', '对手中标']) work.reasons.add({ title })

  const manager = company.staff.rows[0]!
  const { projects, clients } = ledgerOf(company)
  // These three must exist, each with a first salesman, installer and contact, because `describe`
  // reads them without a check.
  const [first, second, third] = projects.rows
  for (const [place, project] of [first!, second!, third!].entries()) {
    describe(work, project, company, place)
    // Two stages are finished for the first project, one for the second and none for the third.
    follow(work, project, manager, 2 - place)
  }
  Object.assign(clients.rows[0]!, { image: photo, remark: '长期合作客户' })
  first!.linkClient = [refer(clients.rows[1]!)]
  first!.installProgressRemark = '1号楼机械安装中'
  install(work, first!, manager)

  projects.add({
    name: '望湖商业广场',
    client: refer(clients.rows[0]!),
    business: [ProjectBusinessType.sale, ProjectBusinessType.install],
    linkMan: [],
    chargeMan_sale: first!.chargeMan_sale,
    chargeMan_install: [],
    inTime: timeOf('10:00', 320),
    cancelBox: {
      reason: titled(work.reasons.rows[1]!),
      remark: '开发商资金未到位，工程暂停。',
      inUser: refer(manager),
      time: timeOf('16:20', 45),
    },
  })
  return work
})

/**
 * Places 0 to 2 pick from lists of three, so a fourth project would need another value in each of
 * them.
 */
function describe(work: ProjectWork, project: Project, { areas, staff }: Company, place: number): void {
  const { aid, pid, level, mergename } = areas.rows[[3, 2, 3][place]!]!
  project.area = { aid, pid, level, str: mergename }
  project.address = ['江南大道588号', '云梦路12号', '闻涛路66号'][place]
  project.gps = { lat: 30.2084 - place / 100, lng: 120.2118 - place / 50 }
  project.level = titled(work.levels.rows[place]!)
  // Level and address have to be set before this, as the log quotes them as new values.
  const changes = [
    ['新增项目', '', project.name],
    ['项目级别', '', project.level.str],
    ['项目地址', '', project.address!],
    ['销售负责人', '', project.chargeMan_sale[0]!.str],
    ['工程负责人', '', project.chargeMan_install[0]!.str],
    ['项目联系人', '', project.linkMan[0]!.name],
  ]
  // One entry a day, so the sixth lies five days after the project's `inTime`.
  for (const [day, change] of changes.entries())
    work.note(project, staff.rows[0]!, change, project.inTime + day * 86400)

  // Gives 6, 4 and 2 elevators. Two share a building: counts 1 and 2 are east and west of building
  // 1, count 3 is east of building 2.
  for (let count = 1; count <= 6 - place * 2; count += 1) {
    work.elevators.add({
      projectId: project.id,
      number: `${Math.ceil(count / 2)}号楼${count % 2 ? '东' : '西'}梯`,
      model: 'HQ-1050',
      brand: '合擎',
      type: '乘客电梯',
      layers: '18/18',
      load: '1050kg',
      speed: '1.75m/s',
      __status: '销售安装',
    })
  }
}

/** Takes the project through some stages, with a visit in each. */
function follow(work: ProjectWork, project: Project, by: Staff, stagesDone: number): void {
  const track = work.trackOf(project)
  // Only the project without a finished stage follows the second template.
  const template = trackTemplates[stagesDone ? 0 : 1]!
  for (const [place, stage] of template.stage.slice(0, stagesDone + 1).entries()) {
    // Stages lie 12 days apart and the latest is 3 days old: with two finished, 27, 15 and 3 days.
    // `nextTime` below thus falls on the following visit.
    const inTime = timeOf('14:30', (stagesDone - place) * 12 + 3)
    // `use` enters the first stage by itself and clears the log, so it runs once and the later
    // stages are moved to.
    if (place === 0) track.use(template.id, by, inTime)
    else track.moveTo(stage.id, by, '上一阶段已完成', inTime)
    // A finished stage has all its options ticked, the current one just the first.
    for (const { id } of stage.childrenList.slice(0, place < stagesDone ? undefined : 1)) track.tick(stage.id, id, true)
    work.visits.add({
      inTime,
      nextTime: inTime + 12 * 86400,
      client: project.client,
      project: refer(project),
      lastTrack: track.lastTrack,
      staff: refer(by),
      linkMan: project.linkMan[0],
      content: `就${stage.title}事宜当面沟通。\n对方关心交货期和售后响应。`,
      images: [photo],
      files: [minutes],
    })
  }
}

/** One item that is finished, one under way, and one that has no template yet */
function install(work: ProjectWork, project: Project, by: Staff): void {
  // Items take elevators by their position in this list, so the order of the rows decides which
  // building an item gets.
  const elevators = work.elevators.rows.filter(({ projectId }) => projectId === project.id)
  function open(title: string, first: number, stagesBegun: number, daysAgo: number) {
    const template = { ...refer(installTemplates[0]!), stage: stagesOf(installTemplates[0]!.name) }
    for (const [place, stage] of template.stage.slice(0, stagesBegun).entries()) {
      const time = timeOf('08:30', daysAgo - place * 9)
      // In an item with two stages begun, the second is only under way, so just its first node is
      // filled in.
      const nodes = stage.item!.slice(0, place === 1 && stagesBegun === 2 ? 1 : undefined)
      for (const option of nodes.flatMap((node) => node.option!)) Object.assign(option, { isSelect: true, time })
      Object.assign(nodes[0]!, { content: '与图纸相符。', images: [photo], file: [minutes] })
      // The time is what marks a stage as begun for `progressOf`. Stages that are left out here
      // stay without one.
      stage.time = time
    }
    const elevatorBox = elevators.slice(first, first + 2).map(({ id, number, model }) => ({ id, str: number, model }))
    return work.items.add({ projectId: project.id, title, template, chargeMan: project.chargeMan_install, elevatorBox })
  }
  // Begun 15 and 6 days ago, on the first two elevators. The next item takes the third and fourth,
  // and the last two belong to none.
  open('1号楼客梯', 0, 2, 15)
  open('2号楼客梯', 2, 4, 60).overMsg = {
    time: timeOf('17:00', 24),
    staff: refer(by),
    remark: '监督检验合格，已移交。',
  }
  work.items.add({ projectId: project.id, title: '地库货梯', chargeMan: [], elevatorBox: [] })
}
