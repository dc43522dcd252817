import type { OrderOutputs } from '@/api/order/calls'
import type { MaintainItem } from '@/api/order/records'
import { type EnumRecord, getEnumById } from '@/utils/enums/EnumMaker'
import { OrderMaintainItemSelectTypes } from '@/utils/enums/order/maintain'
import type { OrderDraft } from '../../screen/orderState'

const { none, done } = OrderMaintainItemSelectTypes

export interface Mark {
  /** The item is not needed here. */
  disabled: boolean
  state: EnumRecord
}

/** The marks of all items, by their ids, in the order of the sheet */
export type Checklist = ReadonlyMap<string, Mark>

const stateOf = (id?: string): EnumRecord => getEnumById(OrderMaintainItemSelectTypes, id) ?? none

/** As the server has recorded it */
export function recordedChecklist(items: readonly MaintainItem[]): Checklist {
  return new Map(items.map(({ id, isable, mark }) => [id, { disabled: !isable, state: stateOf(mark?.id) }]))
}

/** As it is on the phone. `restored` are the items that the user wants although the sheet leaves them out. */
export function draftedChecklist(
  items: readonly MaintainItem[],
  entries: OrderDraft['maintainItems'] = {},
  restored?: ReadonlySet<string>,
): Checklist {
  return new Map(
    items.map(({ id, isable }) => {
      const entry = entries[id]
      const disabled = entry ? Boolean(entry.disabled) : !isable && !restored?.has(id)
      return [id, { disabled, state: stateOf(entry?.state) }]
    }),
  )
}

export function draftOf(checklist: Checklist): OrderDraft['maintainItems'] {
  const marked = [...checklist].filter(([, { disabled, state }]) => disabled || state !== none)
  return Object.fromEntries(
    marked.map(([id, { disabled, state }]) => [id, { disabled: disabled ? 1 : 0, state: state.id }]),
  )
}

export function outputOf(checklist: Checklist) {
  const output: NonNullable<OrderOutputs['maintainitems']> = { selected: {}, disabled: [] }
  for (const [id, { disabled, state }] of checklist) {
    if (disabled) output.disabled.push(id)
    else if (state !== none) output.selected[id] = { id: state.id, str: state.str }
  }
  return output
}

export function progressOf(checklist: Checklist) {
  const needed = [...checklist.values()].filter(({ disabled }) => !disabled)
  const marked = needed.filter(({ state }) => state !== none).length
  return { marked, needed: needed.length, isAllDone: checklist.size > 0 && marked === needed.length }
}

/** "全做": marks what is open as done, or, when nothing is open, clears all marks. */
export function withAllToggled(checklist: Checklist): Checklist {
  const { isAllDone } = progressOf(checklist)
  const toggled = ({ disabled, state }: Mark): Mark => {
    if (disabled || isAllDone) return { disabled, state: disabled ? state : none }
    return { disabled, state: state === none ? done : state }
  }
  return new Map([...checklist].map(([id, mark]) => [id, toggled(mark)]))
}
