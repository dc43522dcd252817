// Who approves a sheet, and who gets a copy of it.
import type { SheetKind } from '../../src/api/storage/relevancy'
import { now } from '../clock'
import type { Company } from '../company'
import type { Staff } from '../people'
import { type Reference, refer } from '../reference'

export type Person = Reference & Pick<Staff, 'mobile' | 'headimgurl'>
export const personOf = (member: Staff): Person => ({
  ...refer(member),
  mobile: member.mobile,
  headimgurl: member.headimgurl,
})

type Level = { type: 'staff'; value: Person[] } | { type: 'level'; value: { str: string; staff?: Person }[] }

interface Rule {
  isEnable: boolean
  staff: Reference[]
  staffTeam: Reference[]
  /** Fen. 0 is no bound. */
  money?: { min: number; max: number }
  item: Level[]
}

export interface Flow {
  config: { conditions: Rule[] }
  currentState: {
    type: 'common' | 'condition'
    index: number
    staff: Person[]
    history: (Person & { time: number; status?: { id: string } })[]
  }
}

function rulesOf({ staff, departments }: Company): Record<SheetKind, { approval: Rule[]; send: Rule[] }> {
  const person = (name: string) => personOf(staff.rows.find((member) => member.name === name)!)
  const named = (...names: string[]): Level => ({ type: 'staff', value: names.map(person) })
  const superior: Level = { type: 'level', value: [{ str: '直接主管', staff: person('王建国') }, { str: '分管副总' }] }
  const rule = (condition: Partial<Rule>, ...item: Level[]): Rule => ({
    isEnable: true,
    staff: [],
    staffTeam: [],
    ...condition,
    item,
  })
  const secondTeam = { staffTeam: departments.rows.filter(({ name }) => name === '维保二部').map(refer) }
  const large = { money: { min: 1_000_000, max: 0 } }

  return {
    applysheet: {
      approval: [
        rule(secondTeam, superior, named('孙丽')),
        rule({ isEnable: false, staff: [person('陈志强')] }, named('孙丽')),
      ],
      send: [rule(secondTeam, named('陈志强'))],
    },
    procurementsheet: { approval: [rule({ staff: [person('孙丽')] }, named('王建国'))], send: [] },
    offersheet: { approval: [rule(large, named('孙丽', '陈志强'), superior)], send: [rule(large, named('赵晓燕'))] },
  }
}

/** The flows of a new sheet: by the first rule of which one condition holds, and otherwise free. */
export function flowsFor(company: Company, kind: SheetKind, submitter: Staff, amount: number) {
  const holds = ({ isEnable, staff, staffTeam, money }: Rule) =>
    isEnable &&
    (staff.some(({ id }) => id === submitter.id) ||
      staffTeam.some(({ id }) => id === submitter.clientTeam.id) ||
      (money !== undefined && amount >= money.min && amount <= (money.max || Infinity)))

  function flowBy(conditions: Rule[]): Flow {
    const index = conditions.findIndex(holds)
    return {
      config: { conditions },
      currentState: { type: index < 0 ? 'common' : 'condition', index, staff: [], history: [] },
    }
  }
  const { approval, send } = rulesOf(company)[kind]
  return { approval: flowBy(approval), send: flowBy(send) }
}

/** The people of each level of the rule in force. A free flow has none. */
function levelsOf({ config, currentState }: Flow): Person[][] {
  return (config.conditions[currentState.index]?.item ?? []).map((level) =>
    level.type === 'staff' ? level.value : level.value.flatMap(({ staff }) => staff ?? []),
  )
}

/** Asks the next level of the rule, or in a free flow whoever was named. Answers whether there was anybody. */
export function askNext(approval: Flow, named?: Person): boolean {
  const state = approval.currentState
  const chosen = named ? [named] : []
  state.staff = state.type === 'common' ? chosen : (levelsOf(approval)[state.history.length] ?? [])
  return state.staff.length > 0
}

/** By default to those whom the rule names. */
export function copyTo(send: Flow, people = levelsOf(send).flat()): void {
  const { history } = send.currentState
  for (const person of people) if (!history.some(({ id }) => id === person.id)) history.push({ ...person, time: now() })
}
