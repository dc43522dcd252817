/*
 * Works out from a type's rules who decides on an application and who gets a copy. The extent of
 * the application, its money and days, selects the rule, and the steps of that rule become lists
 * of people. The form's preview and the filing both call flowFor, so the applicant sees beforehand
 * the flow that will hold.
 */
import type {
  FlowRange,
  FlowRuleName,
  OfficeApplicationFlowConfig,
  OfficeStaff,
} from '../../../src/api/office/applicationRecords'
import type { ApprovalType, Rules } from './approvalTypes'

/** What a condition looks at: fen and days. */
interface Extent {
  money: number
  day: number
}

/**
 * Both limits belong to the range. An empty limit is open, and without a range everything fits, so
 * a rule on days ignores the money.
 */
const isWithin = (value: number, { min, max }: FlowRange = {}) =>
  value >= Number(min || 0) && value <= Number(max || Infinity)

/**
 * With a condition from 100000 fen, a claim of 100000 gets condition and one of 99999 gets simple.
 * Without a fitting rule it is common.
 */
function ruleInForce({ simple, condition }: Rules, { money, day }: Extent): FlowRuleName | 'common' {
  if (condition && isWithin(money, condition.money) && isWithin(day, condition.day)) return 'condition'
  return simple ? 'simple' : 'common'
}

/** Who decides and who gets a copy. The company is small: everybody has the same superior. */
export function flowFor({ manager = {}, send = {} }: ApprovalType, extent: Extent, superior: OfficeStaff) {
  // Only the steps for a superior; levelsOf gives all steps, so places in the two lists can
  // differ.
  const superiors = (rules: Rules, name: FlowRuleName) =>
    rules[name]?.item?.filter(({ type }) => type === 'level').map(() => [superior])
  const levels = (rules: Rules) => ({ simple: superiors(rules, 'simple'), condition: superiors(rules, 'condition') })
  const sendType = ruleInForce(send, extent)
  return {
    managerType: ruleInForce(manager, extent),
    sendType,
    managerTypeLevel: 3,
    sendTypeLevel: 3,
    info: { manager, send },
    managerLevel: levels(manager),
    sendLevel: levels(send),
    sendList: levelsOf(send, sendType, superior).flat(),
  } satisfies OfficeApplicationFlowConfig
}

/** The people of each step of a rule. */
export function levelsOf(rules: Rules | undefined, name: string | undefined, superior: OfficeStaff): OfficeStaff[][] {
  // Common has no steps, which gives an empty list: nobody is set by rule.
  const steps = name === 'simple' || name === 'condition' ? rules?.[name]?.item : undefined
  return (steps ?? []).map(({ type, value = [] }) => (type === 'level' ? [superior] : value))
}
