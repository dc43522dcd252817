import type { BillFamily } from '@/api/accountant/bill'
import type { ProjectRow } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList, toReference } from '@/components/dialog/pickLists'

export interface PickedProject extends Reference {
  extra?: { client?: Partial<Reference> } | null
}

/** The projects of sales and installation, or those of maintenance, whose client is their property unit. */
export function projectList(
  family: Pick<BillFamily, 'projects' | 'videruProjects'>,
  isVideru: boolean,
): ListModalSettings {
  if (isVideru) return projectsWithClients(family.videruProjects, ({ wygroup }) => wygroup)
  return projectsWithClients(family.projects)
}

/** Picks a project, which brings its client along. */
export function projectsWithClients(
  dataSource: ListModalSettings['dataSource'],
  clientOf = (row: ProjectRow) => row.client,
): ListModalSettings {
  return {
    ...namedList('选择关联项目', dataSource),
    enableClearButton: true,
    listItemNote: (row: ProjectRow) => clientOf(row)?.str,
    resultFormatter(row: ProjectRow): PickedProject {
      const client = clientOf(row)
      return { ...toReference(row), extra: client ? { client: { id: client.id, str: client.str } } : null }
    },
  }
}
