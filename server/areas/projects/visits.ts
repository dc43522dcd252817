/*
 * Records visits to the clients of sales projects and supplies the choices for entering one. A
 * visit starts from a project, from which it takes the client and the last track, while the rest
 * comes from the request once the required entries are there. The general list and the follow-up
 * block of a single project share the same newest-first query.
 */
import { now, timeOn } from '../../clock'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { type Call, type Operations, refuse, variants } from '../../operation'
import { projectWorkOf } from '../../projects'
import { salesPrefix } from '../../projects/records'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { namedList } from '../common'
import { fixedList, newContact } from './projects'

/** The visits to the clients of sales projects. */
export default function visits(company: Company): Operations {
  const { projects, clients } = ledgerOf(company)
  const work = projectWorkOf(company)
  const path = `${salesPrefix}followup/`
  const newestFirst = (request: Fields) => work.visits.list({ ...request, _sort: 'inTime desc' })

  // Nothing is stored until all four checks have passed. The client is the one the project has at
  // that time: giving the project another client later doesn't alter the visit.
  function add({ data: { linkMan, content, images, files, ...data }, staff }: Call): void {
    const project = projects.find(data.project?.id ?? refuse('请选择项目'))
    if (!linkMan) refuse('请选择联系人员')
    if (!data.nextTime) refuse('请选择下次拜访日期')
    if (!content) refuse('请填写沟通记录')
    work.visits.add({
      inTime: now(),
      nextTime: timeOn(data.nextTime),
      client: project.client,
      project: refer(project),
      lastTrack: work.trackOf(project).lastTrack,
      staff: refer(staff),
      linkMan,
      content,
      images,
      files,
    })
  }

  return {
    [`${path}getList`]: ({ data }) => newestFirst(data),
    [`${path}getInfo`]: ({ data }) => work.visits.find(data.id),
    [`${path}add`]: add,
    // `data.project` is the bare id here, whereas `add` receives an object with the id inside.
    [`${path}addProjectLinkMan`]: ({ data }) => void projects.find(data.project).linkMan.push(newContact(data)),
    ...variants(`${path}init`, {
      project: (call) => fixedList(projects.rows.filter(({ cancelBox }) => !cancelBox))(call),
      client: namedList(clients),
      linkMan: (call) => fixedList(projects.find(call.data.project).linkMan)(call),
      upload: ({ files }) => files.map(store),
      filesUpload: ({ files }) => files.map(store),
    }),
    ...variants(`${salesPrefix}project/getInfo`, {
      // The request's `id` is the project's, so it becomes a project filter instead of being
      // matched against the visits' own ids. Answers the bare rows without the rest of the page.
      followup: ({ data: { id, ...request } }) => newestFirst({ ...request, project: { id } }).list,
    }),
  }
}
