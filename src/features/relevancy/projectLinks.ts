import type { APICall, PagingReply } from '@/api/createAPI'
import type {
  ProjectRequest,
  ProjectRow,
  ProjectSource,
  RelevancyLists,
  StorageCommonRelevancyProjectItem,
} from '@/api/storage/relevancy'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { StorageV5SellingInstallHintText } from '@/utils/enums/storage/relevancy'
import { nameOf } from '@/utils/formats'
import { openPage } from '@/utils/helpers/openPage'

type ProjectLink = StorageCommonRelevancyProjectItem
type ProjectList = APICall<ProjectRequest, PagingReply<ProjectRow>>
export type ProjectChoice = Record<ProjectSource, ProjectLink[]>

export interface ProjectTab {
  name: string
  tab: ProjectSource
}

export interface ProjectPickerConfig {
  /** One list for all tabs, or one for each. A tab without one stays empty. */
  api?: ProjectList | Partial<Record<ProjectSource, ProjectList>>
  selected?: Partial<ProjectChoice>
  multipleSelect?: boolean
  /** The first two of `projectTabs`, unless given */
  tabs?: readonly ProjectTab[]
}

export const projectTabs: readonly ProjectTab[] = [
  { name: '维保项目', tab: 'plot' },
  { name: '销安项目', tab: 'project' },
  { name: '自定义项目', tab: 'custom' },
]

export function projectLink(
  source: ProjectSource,
  { id, name = '', wygroup, client, remark }: ProjectRow,
): ProjectLink {
  const customer = { plot: { wygroup }, project: { customer: client }, custom: { customer: remark } }[source]
  return Object.freeze({ id, source, str: name, ...customer })
}

/** The property unit of a plot, the customer of another project. Where that is missing, the other stands in. */
export function customerOf({ source, wygroup, customer }: Partial<ProjectLink>): string {
  return source === 'plot' ? nameOf(wygroup) || nameOf(customer) : nameOf(customer) || nameOf(wygroup)
}

/** The project of a delivery, with its customer in brackets */
export function deliveryTarget({ project }: { project?: ProjectLink }): string {
  const { source, str = '', wygroup, customer } = project ?? {}
  if (source === 'plot') return `${str}[${nameOf(wygroup)}]`
  if (source === 'project') return `${str}[${nameOf(customer)}]`
  if (source === 'custom') return customer ? `${str}[${nameOf(customer)}]` : str
  return ''
}

/** What a tap on a linked project does. */
export function useProjectOpener(): (project: Partial<Pick<ProjectLink, 'id' | 'source'>>) => void {
  const dialogs = usePageDialogs()
  return ({ id, source }) => {
    if (!id) return
    if (source === 'plot') openPage('pages/basic/plot/info', { id })
    else if (source === 'project') void dialogs.alert({ title: StorageV5SellingInstallHintText })
  }
}

function open(data: ProjectPickerConfig, select: (reply: ProjectLink | ProjectChoice) => void): void {
  openPage(
    'pages/storage/common/relevancyProjectSelect',
    {},
    { events: { select }, emits: [{ name: 'initialize', data }] },
  )
}

type ProjectCalls = Pick<RelevancyLists, 'getPlotList' | 'getV5ProjectList'>

const listsOf = (calls: ProjectCalls) => ({ plot: calls.getPlotList, project: calls.getV5ProjectList })

/** A plot, or a sales or installation project */
export function pickProject(calls: ProjectCalls, picked: (link: ProjectLink) => void): void {
  open({ api: listsOf(calls) }, (reply) => 'id' in reply && picked(reply))
}

/** The same with the custom projects in a third tab */
export function pickAnyProject(calls: RelevancyLists, picked: (link: ProjectLink) => void): void {
  const api = { ...listsOf(calls), custom: calls.getCustomProjectList }
  open({ api, tabs: projectTabs }, (reply) => 'id' in reply && picked(reply))
}

/** Each reply is the whole choice: the plots, then the sales and installation projects. */
export function pickProjects(
  calls: ProjectCalls,
  chosen: readonly ProjectLink[] | null | undefined,
  changed: (links: ProjectLink[]) => void,
): void {
  const from = (wanted: ProjectSource) => chosen?.filter(({ source }) => source === wanted) ?? []
  const selected = { plot: from('plot'), project: from('project') }
  open(
    { api: listsOf(calls), selected, multipleSelect: true },
    (reply) => 'plot' in reply && changed([...reply.plot, ...reply.project]),
  )
}
