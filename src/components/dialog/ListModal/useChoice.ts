import { computed, shallowRef, toRaw } from 'vue'
import { isEmptyInput } from '@/utils/helpers/common'
import { getValue } from '@/utils/helpers/value'
import type { ListModalRow, ListModalSettings } from './settings'

type Settings<Row extends object> = Pick<ListModalSettings<Row>, 'listItemIdentity' | 'resultFormatter' | 'lockedIds'>

/** What is chosen in a list whose rows come and go with each page and search, and the marks of the rows. */
export function useChoice<Row extends object>(settings: Settings<Row>, rows: () => ListModalRow<Row>[]) {
  const values = shallowRef<readonly unknown[]>([])
  const keys = computed(() => new Set(values.value.map(keyOfValue)))

  /** The host may have made the bare identity its value. */
  function keyOfValue(value: unknown): string | undefined {
    const isRecord = typeof value === 'object' && value !== null
    return keyOf(isRecord ? getValue(value, settings.listItemIdentity) : value)
  }

  function isChosen(id: unknown): boolean {
    const key = keyOf(id)
    return key !== undefined && (keys.value.has(key) || isLocked(key))
  }

  function isLocked(id: unknown): boolean {
    return Boolean(settings.lockedIds?.some((locked) => String(locked) === keyOf(id)))
  }

  function take(bound: unknown): void {
    const value = toRaw(bound)
    if (value === values.value) return
    if (Array.isArray(value)) values.value = value
    else values.value = isEmptyInput(value) ? [] : [value]
    markChosen()
  }

  function markChosen(): void {
    for (const row of rows()) for (const each of [row, ...row.children]) each.checked = isChosen(each.id)
  }

  function clear(): void {
    values.value = values.value.filter((value) => isLocked(keyOfValue(value)))
    markChosen()
  }

  function pickOnly(row: ListModalRow<Row>): void {
    values.value = [format(row.raw)]
    for (const leaf of leaves(rows())) leaf.checked = leaf === row
  }

  /** A group turns all its children that are shown. */
  function toggle(row: ListModalRow<Row>): void {
    const turned = row.children.length > 0 ? row.renderChildren.filter(({ disabled }) => !disabled) : [row]
    row.checked = !turned.every(({ checked }) => checked)
    // A person may stand in two departments.
    const turnedKeys = new Set(turned.map(keyOfRow))
    for (const leaf of leaves(rows())) if (turnedKeys.has(keyOfRow(leaf))) leaf.checked = row.checked
    values.value = [...pickedValues(), ...valuesElsewhere()]
  }

  function pickedValues(): unknown[] {
    const picked = new Map(leaves(rows()).map((leaf) => [keyOfRow(leaf), leaf]))
    const records = [...picked.values()].filter(({ id, checked }) => checked && !isLocked(id)).map(({ raw }) => raw)
    return (format(records) ?? []) as unknown[]
  }

  /** Chosen before, and now out of reach: locked, on a page that isn't loaded or hidden by the search. */
  function valuesElsewhere(): unknown[] {
    const loaded = new Set<unknown>(rows().flatMap((row) => [row, ...row.children].map(keyOfRow)))
    return values.value.filter((value) => {
      const key = keyOfValue(value)
      return key !== undefined && (!loaded.has(key) || isLocked(key))
    })
  }

  function format(picked: Row | Row[]): unknown {
    const { resultFormatter } = settings
    return resultFormatter === undefined ? picked : getValue(picked as never, resultFormatter)
  }

  return { values, isChosen, isLocked, take, clear, pickOnly, toggle }
}

function keyOf(id: unknown): string | undefined {
  return id === undefined || id === null ? undefined : String(id)
}

/** A record without an identity is only like itself. */
function keyOfRow(row: ListModalRow): unknown {
  return keyOf(row.id) ?? row
}

/** The rows that can be chosen: a group only stands for its children. */
function leaves<Row extends object>(rows: ListModalRow<Row>[]): ListModalRow<Row>[] {
  return rows.flatMap((row) => (row.children.length > 0 ? row.children : [row]))
}
