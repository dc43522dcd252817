import type { OfficeApplicationFlowConfig as FlowConfig, FlowSide, OfficeStaff } from '@/api/office/applicationRecords'
import { nameOf } from '@/utils/formats'

export interface FlowLevel {
  /** "发起人主管 (直接主管)" or "指定人" */
  title: string
  staff: OfficeStaff[]
}

/** The steps of a rule with their people. By default of the rule in force. */
export function buildFlowLevels(config: FlowConfig | undefined, side: FlowSide, rule = config?.[`${side}Type`]) {
  if (rule !== 'simple' && rule !== 'condition') return []
  const superiors = [...(config?.[`${side}Level`]?.[rule] ?? [])]
  return (config?.info?.[side]?.[rule]?.item ?? []).map(({ type, value = [] }): FlowLevel => {
    if (type !== 'level') return { title: '指定人', staff: value }
    const position = nameOf(value[0])
    return { title: position ? `发起人主管 (${position})` : '发起人主管', staff: superiors.shift() ?? [] }
  })
}

/** A hand-over makes more levels than the rule has steps. */
export function levelHeading(place: number, level?: FlowLevel): string {
  return level ? `${place + 1}级审批：${level.title}` : `${place + 1}级审批`
}
