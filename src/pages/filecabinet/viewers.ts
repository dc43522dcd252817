// The people who may see a folder, among the company's departments.
import type { TeamsInfoNode } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import { narrowedTo } from '@/features/staff/staffLists'
import { buildTreeFromSortedDataBy, flattenTreeBy } from '@/utils/helpers/value'

function narrowed(teams: readonly TeamsInfoNode[], allowed: readonly Reference[]) {
  const ids = new Set(allowed.map(({ id }) => id))
  return narrowedTo(teams, (id) => ids.has(id))
}

/** Within a limit only those can be chosen who are in it. */
export function choosableTeams(
  teams: readonly TeamsInfoNode[],
  limit?: readonly Reference[],
): readonly TeamsInfoNode[] {
  return limit?.length ? narrowed(teams, limit) : teams
}

/** "总部-维保一部-李明" for each place of each of them, a department before those below it. */
export function staffLines(teams: readonly TeamsInfoNode[], allowed: readonly Reference[] = []): string[] {
  const { root } = buildTreeFromSortedDataBy(teams, 'id', 'fid', ({ fid }) => String(fid) === '0')
  const inOrder = flattenTreeBy(root, 'children').map(({ raw }) => raw)
  return narrowed(inOrder, allowed).flatMap(({ mergeName = [], staff }) =>
    staff.map(({ name }) => [...mergeName, name].join('-')),
  )
}
