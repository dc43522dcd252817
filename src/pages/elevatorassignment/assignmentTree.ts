import type { Assignment, AssignmentStaff, AssignmentTeam } from '@/api/elevatorassignment'

interface Staff {
  raw: AssignmentStaff
  /** Elevators in their charge */
  count: number
}

interface Group {
  raw: AssignmentTeam
  /** Elevators in the charge of the department and of those below it */
  count: number
  children: Group[]
  staffList: Staff[]
}

export type AssignmentRow = { depth: number } & ({ type: 'group'; item: Group } | { type: 'staff'; item: Staff })

export type AssignmentTree = Extract<Assignment, { type?: 'tree' }>

export const isTop = ({ fid }: AssignmentTeam): boolean => String(fid) === '0'

/** What the page shows of an answer. Nothing when it can't be read. */
export function assignmentRows(answer?: Assignment): AssignmentRow[] | undefined {
  if (answer?.type === 'tree') return flattenAssignmentTree(buildAssignmentTree(answer))
  if (answer?.type !== 'staff' || !answer.staff) return undefined
  return [{ type: 'staff', depth: 0, item: { raw: answer.staff, count: answer.staff.elevatorCount ?? 0 } }]
}

/** The top departments. Those that lead to none of them are left out. */
function buildAssignmentTree({ team = [], staff = [], elevator = [] }: AssignmentTree): Group[] {
  const nodes: Group[] = []
  const nodeMap = new Map(team.map((raw) => [raw.id, { raw, count: 0, children: [], staffList: [] } as Group]))
  for (const group of nodeMap.values()) {
    const siblings = isTop(group.raw) ? nodes : nodeMap.get(String(group.raw.fid))?.children
    siblings?.push(group)
  }

  const staffMap = new Map<string, Staff>()
  for (const raw of staff) {
    const group = nodeMap.get(raw.clientTeam?.id ?? '')
    if (!group) continue
    const person = { raw, count: 0 }
    group.staffList.push(person)
    staffMap.set(raw.id, person)
  }

  for (const { clientTeam, clientgroup } of elevator) {
    const inCharge = [
      nodeMap.get(clientTeam?.id ?? ''),
      ...(clientgroup?.staff ?? []).map(({ id }) => staffMap.get(id)),
    ]
    for (const node of inCharge) if (node) node.count += 1
  }
  nodes.forEach(addCountsBelow)
  return nodes
}

function addCountsBelow(group: Group): void {
  for (const child of group.children) {
    addCountsBelow(child)
    group.count += child.count
  }
}

/** Each department stands above its staff, and these above the departments below it. */
function flattenAssignmentTree(groups: readonly Group[], depth = 0): AssignmentRow[] {
  return groups.flatMap((group) => [
    { type: 'group', depth, item: group },
    ...group.staffList.map((item): AssignmentRow => ({ type: 'staff', depth: depth + 1, item })),
    ...flattenAssignmentTree(group.children, depth + 1),
  ])
}
