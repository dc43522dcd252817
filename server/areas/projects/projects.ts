/*
 * Serves projects and their clients to sales and to installation, registering the same handlers
 * once under each prefix. The two differ in the list they start from: sales sees all projects,
 * installation those whose business includes installation. Handlers change the ledger's records in
 * place, and adding, editing or cancelling a project also leaves a note in its log. Stage tracks
 * are kept apart from the projects and merged in when a project is shown or listed.
 */
import { ProjectBusinessType } from '../../../src/utils/enums/accountant/project'
import { now } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import type { Contact, Project } from '../../ledger/records'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse, variants } from '../../operation'
import { projectWorkOf } from '../../projects'
import { installPrefix, progressOf, salesPrefix } from '../../projects/records'
import { installTemplates, trackTemplates } from '../../projects/templates'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { namedList } from '../common'
import { onPanel } from '../panels'

/**
 * The titles under which the log names a field. `edit` looks a field up here before it changes
 * anything, so a new field needs an entry to become editable.
 */
const fieldTitles: Record<string, string> = {
  name: '项目名称',
  oldName: '曾用名称',
  business: '合作业务',
  level: '项目级别',
  address: '项目地址',
  remark: '备注信息',
  chargeMan_sale: '销售负责人',
  chargeMan_install: '工程负责人',
  linkMan: '项目联系人',
  client: '客户',
  linkClient: '关联客户',
}

/** A field as the log quotes it */
const quoted = (value: Fields | string = '') =>
  [value]
    .flat()
    .map((one) => (typeof one === 'string' ? one : (one.str ?? one.name)))
    .join(',')

/**
 * Keeps just these fields under a fresh id, so whatever else the request carries is not stored
 * with the contact. Name and phone are required.
 */
export function newContact({ name, mobile, place, other }: Fields): Contact {
  if (!name || !mobile) refuse('请填写联系人的姓名和电话')
  return { id: crypto.randomUUID(), name, mobile, place, other }
}

/**
 * Lets plain rows be paged and searched through namedList as a collection would be. The rows are
 * fixed when it is called, so callers whose rows can change build it anew for each request.
 */
export const fixedList = (rows: readonly object[]) => namedList({ list: (request) => pageOf(rows, request) })

/** The projects with their clients. Sales and installation work on the same ones. */
export default function projects(company: Company): Operations {
  const { projects, clients } = ledgerOf(company)
  const work = projectWorkOf(company)
  company.managersOnly.push(
    /^\/v5\/weixin\.(sale|install)service\.(project\/(add|edit|cancel)|module\.(client|typeconfig\/projectLevel).*)$/,
  )

  // Worked out for each request, so a project moves in or out as soon as its business is edited.
  // Using `isInstallation` before its declaration works because nothing calls this until the
  // declaration has run.
  const installed = () => projects.rows.filter(({ business }) => business.some(isInstallation))
  const isInstallation = ({ id }: { id: string }) => id === ProjectBusinessType.install.id

  // The track's fields are spread after the project's and win where names coincide. Client
  // references are swapped for the clients' records, looked up at this moment.
  function show(project: Project) {
    return {
      ...project,
      ...work.trackOf(project).show(),
      isCancel: Boolean(project.cancelBox),
      client: project.client && clients.find(project.client.id),
      linkClient: (project.linkClient ?? []).map(({ id }) => clients.find(id)),
    }
  }

  // Cancelled projects appear only for `__type` 'cancel', the others only without it. `area` is
  // taken out of the request because it is matched here, as a piece of region and address joined
  // together; an empty or null one matches all projects.
  function list(all: Project[], { area = '', ...request }: Fields) {
    const rows = all
      .filter(({ cancelBox }) => Boolean(cancelBox) === (request.__type === 'cancel'))
      .filter((project) => `${project.area?.str ?? ''}${project.address ?? ''}`.includes(area ?? ''))
      .map((project) => ({ ...project, lastTrack: work.trackOf(project).lastTrack }))
    // `_sort` stands after the spread, so the request can't change the order.
    return pageOf(rows, { ...request, _sort: 'inTime desc' })
  }

  function add({ data, staff }: Call): void {
    const { name, remark, client, business, chargeMan_sale, chargeMan_install } = data
    if (!name) refuse('请填写项目名称')
    if (!client) refuse('请选择客户')
    if (!business?.length) refuse('请选择业务合作')
    // Contacts are built before the project is added, so a contact without a name or phone refuses
    // the request while nothing is stored yet.
    const people = { chargeMan_sale, chargeMan_install, linkMan: data.linkMan.map(newContact) }
    const project = projects.add({ name, remark, client, business, ...people, inTime: now() })
    if (data.trackTemplate) work.trackOf(project).use(data.trackTemplate.id, staff)
    work.note(project, staff, ['新增项目', '', name])
  }

  // Works out the changed fields without touching the project; `edit` assigns them afterwards.
  // With `__type` 'del' the two list fields lose one entry. Without it, `linkMan` gains one
  // contact, whereas `linkClient` is replaced as a whole.
  function changesOf(project: Project, data: Fields): Partial<Project> {
    const { oldName = [], linkMan, linkClient = [] } = project
    const removes = data.__type === 'del'
    switch (data.__field) {
      case 'name':
        // An unchanged name yields no change, so the old names don't grow. Renaming A to B and
        // then to C leaves the name C and the old names A, B.
        return data.name === project.name ? {} : { name: data.name, oldName: [...oldName, project.name] }
      case 'address':
        return { address: data.address, gps: data.gps, area: data.area }
      case 'linkMan':
        return { linkMan: removes ? linkMan.filter(({ id }) => id !== data.id) : [...linkMan, newContact(data)] }
      case 'client':
        // The new main client is dropped from the linked ones, so that it doesn't show up in both
        // places.
        return { client: data.client, linkClient: linkClient.filter(({ id }) => id !== data.client.id) }
      case 'linkClient':
        if (removes) return { linkClient: linkClient.filter(({ id }) => id !== data.linkClientId) }
        return { linkClient: data.linkClient.map(({ id }: Fields) => refer(clients.find(id))) }
      default:
        return { [data.__field]: data[data.__field] }
    }
  }

  function edit({ data, staff }: Call) {
    const project: Project & Fields = projects.find(data.projectId)
    const title = fieldTitles[data.__field] ?? refuse('不能修改该字段')
    // Must be quoted before the assignment, which overwrites the old value in place and would
    // leave the log with the new value twice.
    const before = quoted(project[data.__field])
    Object.assign(project, changesOf(project, data))
    work.note(project, staff, [title, before, quoted(project[data.__field])])
    return data.needBack === 'clientBox' ? show(project).linkClient : show(project)
  }

  // The presence of `cancelBox` is what makes a project cancelled in the lists, the figures and
  // `show`. A second cancel is refused, so the first reason and time stay.
  function cancel({ data: { id, cancelId, remark }, staff }: Call): void {
    const project = projects.find(id)
    if (project.cancelBox) refuse('项目已放弃')
    project.cancelBox = { reason: cancelId, remark, inUser: refer(staff), time: now() }
    work.note(project, staff, ['放弃项目', '', cancelId.str])
  }

  // Names are compared exactly, so one that differs by a space or by case counts as another
  // client.
  function addClient({ data: { name, number = '' } }: Call): void {
    if (clients.rows.some((client) => client.name === name)) refuse('客户已存在')
    clients.add({ name, number })
  }

  function editClient({ data }: Call) {
    const client = clients.edit(data)
    // Projects hold a reference to their client, not the record itself, so it is made again in
    // each project that has this client as its main one.
    for (const project of projects.rows) if (project.client?.id === client.id) project.client = refer(client)
    return client
  }

  // `own` is a function so that the list is worked out per request. It narrows `getList` alone:
  // `getInfo` finds a project among all of them, whichever prefix is used.
  const family = (prefix: string, own: () => Project[]): Operations => ({
    [`${prefix}project/getList`]: ({ data }) => list(own(), data),
    [`${prefix}project/getInfo`]: ({ data }) => show(projects.find(data.id)),
    [`${prefix}project/add`]: add,
    [`${prefix}project/edit`]: edit,
    [`${prefix}project/cancel`]: cancel,
    [`${prefix}module.client/add`]: addClient,
    [`${prefix}module.client/edit`]: editClient,
    ...variants(`${prefix}module.client/edit`, { upload: ({ files }) => files.map(store)[0] }),
    [`${prefix}module.typeconfig/projectLevel`]: ({ data }) => void work.levels.add({ title: data.title }),
    ...variants(`${prefix}project/init`, {
      level: namedList(work.levels),
      reason: namedList(work.reasons),
      // Leaves out the client named in the request, so that it isn't offered as a choice for
      // itself. Built per call to include clients added since the start.
      client: (call) => fixedList(clients.rows.filter(({ id }) => id !== call.data.clientId))(call),
      trackTemplate: fixedList(trackTemplates.map(({ id, name }) => ({ id, name }))),
      installTemplate: fixedList(installTemplates),
    }),
  })

  function salesFigures() {
    const all = projects.rows.length
    const cancel = projects.rows.filter(({ cancelBox }) => cancelBox).length
    return { project: { all, ongoing: all - cancel, cancel } }
  }

  // Splits the uncancelled installation projects by progress. A project has begun once one of its
  // items has a start day or is over, and it is over when all its items are. Of 10 projects with 6
  // begun and 2 of those over, `start` is 4, `noStart` 4 and `over` 2.
  function installFigures() {
    const running = installed().filter(({ cancelBox }) => !cancelBox)
    const begun = running
      .map((project) => work.itemsOf(project).map(progressOf))
      .filter((items) => items.some(({ startDay, isOver }) => startDay || isOver))
    // `begun` holds no project without items, because some() is false for an empty list. From
    // `running` instead, every() would count such projects as over.
    const over = begun.filter((items) => items.every(({ isOver }) => isOver)).length
    const all = running.length
    return { project: { all, start: begun.length - over, noStart: all - begun.length, over } }
  }

  return {
    ...family(salesPrefix, () => projects.rows),
    ...family(installPrefix, installed),
    ...onPanel('saleservice', salesFigures),
    ...onPanel('installservice', installFigures),
  }
}
