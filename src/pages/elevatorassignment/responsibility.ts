import { usePage } from '@/platform/shell'

export type ResponsibilityQuery = { staffId: string; teamId: string; name: string }

/** Whose elevators the page was opened for: a department's, or those of a member of staff. */
export function responsibility() {
  const { staffId = '', teamId = '', name = '' } = usePage<{ query: ResponsibilityQuery }>().query
  return { staffId, teamId, name, title: `${name}${teamId ? '部门' : '人员'} 负责项目列表` }
}
