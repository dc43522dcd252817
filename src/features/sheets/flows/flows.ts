// Reads the approval and the carbon copy of a sheet. No condition is ever tested here: that is the server's.
import type {
  FlowLevel,
  FlowStaff,
  StorageApprovalConditionRule,
  StorageApprovalState,
  StorageApprovalStep,
} from '@/api/storage/sheet'
import { parseStoragePrice } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import {
  StorageFlowConditionItemTypes,
  StorageFlowTypeConfigName,
  StorageFlowTypes,
} from '@/utils/enums/storage/approval'
import { nameOf } from '@/utils/formats'

type Flow = StorageApprovalState | undefined

export const isCommon = (flow: Flow) => flow?.currentState?.type === StorageFlowTypes.common
export const isCondition = (flow: Flow) => flow?.currentState?.type === StorageFlowTypes.condition

export const rulesOf = (flow: Flow) => flow?.config?.[StorageFlowTypeConfigName.condition] ?? []

export function currentRule(flow: Flow): StorageApprovalConditionRule | undefined {
  return isCondition(flow) ? rulesOf(flow)[flow?.currentState?.index ?? -1] : undefined
}

/** An empty step counts for nobody. */
const isSomebody = (step?: StorageApprovalStep | null): step is StorageApprovalStep => Boolean(step?.id || step?.str)

/** Who has decided, or has got a copy */
export const historyOf = (flow: Flow) => (flow?.currentState?.history ?? []).filter(isSomebody)

/** One group for each finished step, then one of all who are to decide now. */
export function stepGroups(flow: Flow): StorageApprovalStep[][] {
  const { history = [], staff = [] } = flow?.currentState ?? {}
  return [...history.map((step) => [step].filter(isSomebody)), ...(staff.length > 0 ? [staff] : [])]
}

export const levelType = (level?: FlowLevel) => getEnumById(StorageFlowConditionItemTypes, level?.type)?.str ?? ''

/** A vacant post adds nobody. */
export function levelStaff({ type, value = [] }: FlowLevel): FlowStaff[] {
  if (type === StorageFlowConditionItemTypes.staff.id) return value
  return type === StorageFlowConditionItemTypes.level.id ? value.flatMap(({ staff }) => staff ?? []) : []
}

/** Who has got a copy, or before the approval is through who will. Each is named once. */
export function recipientsOf(flow: Flow, readyToSend: boolean): StorageApprovalStep[] {
  const people = readyToSend ? historyOf(flow) : (currentRule(flow)?.item ?? []).flatMap(levelStaff)
  return people.filter((person, place) => people.findIndex(({ id }) => id === person.id) === place)
}

/** The people of a level as its rule names them, vacant posts too. */
export function levelTags({ type, value = [] }: FlowLevel): Tag[] {
  if (type === StorageFlowConditionItemTypes.staff.id)
    return value.map((staff) => ({ str: nameOf(staff), class: 'blue' }))
  if (type !== StorageFlowConditionItemTypes.level.id) return []
  return value.map(({ str = '', staff }) => ({ str: `${str}-${staff?.str ?? '无'}`, class: staff ? 'blue' : 'gray' }))
}

export interface TagRow {
  text?: string
  tags: Tag[]
}

/** The conditions that are set. Only quotations have an amount. */
export function conditionRows(rule: StorageApprovalConditionRule, hasAmount: boolean): TagRow[] {
  const { staff = [], staffTeam = [], money } = rule
  const bound = (word: string, fen?: number) => (hasAmount && fen ? word + parseStoragePrice(fen) : '')
  const row = (text: string, values: string[]): TagRow => ({
    text,
    tags: values.filter(Boolean).map((str) => ({ str, class: 'blue' })),
  })
  return [
    row('发起人', staff.map(nameOf)),
    row('发起部门', staffTeam.map(nameOf)),
    row('报价金额', [bound('最小:', money?.min), bound('最大:', money?.max)]),
  ].filter(({ tags }) => tags.length > 0)
}
