/*
 * Checks which columns `useColumns` shows at first and in which order, and lets the type checker
 * refuse paths that the row doesn't have.
 */
import { expect, test } from 'vitest'
import { type Column, useColumns } from './useColumns'

interface Bill {
  money?: number
  remark?: string
  plot?: { str: string }
}

/**
 * There is one column more than are shown by default, so the last one must be missing. "isSettled"
 * is no field of `Bill` and passes only because of its `source`.
 */
const available: Column<Bill>[] = [
  { name: '金额', prop: 'money' },
  { name: '项目', prop: 'plot.str' },
  { name: '是否结清', prop: 'isSettled', source: ({ money }) => (money ? '否' : '是') },
  { name: '备注', prop: 'remark' },
]

test('the first three columns show unless others are named, and always in the order of the table', () => {
  const names = (first?: (keyof Bill)[]) => useColumns(available, first).shown.map(({ name }) => name)
  expect(names()).toEqual(['金额', '项目', '是否结清'])
  expect(names(['remark', 'money'])).toEqual(['金额', '备注'])
})

// @ts-expect-error no such field
void ({ name: '项目', prop: 'plot.name' } satisfies Column<Bill>)
// @ts-expect-error nor among those shown at first
useColumns(available, ['monye'])
