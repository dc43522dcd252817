/*
 * Checks how two months of an elevator's maintenance plan are worked out and shown, with today
 * fixed at 20 May 2024. The tests of days, orders and filters go through `shown`, which projects
 * one elevator onto the shared `range` and turns its line in either month into a short text such
 * as '5 EXCEED, 20 PLAN'. The last two tests leave that path and give plain objects to `blocksOf`
 * and `orderRequestOf`.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { PlanElevator } from '@/api/order/plan'
import { blocksOf } from './blocks'
import { orderRequestOf } from './dayLines'
import { linesOf, type PlanFilter, type PlanState, project, rangeAround } from './plan'

const range = rangeAround('2024-05-20 15:00')
/**
 * Parsed in local time like `range`, so days and bounds move together when the time zone changes.
 */
const on = (day: string) => dayjs(`2024-${day}`).unix()
const log = (day: string, status?: boolean) => ({ time: on(day), status })

/** What the two months show of one elevator: nothing where it has no line. */
function shown(fields: Omit<PlanElevator, 'id'>, filter: PlanFilter = {}) {
  const entries = [project({ id: 'e', ...fields }, range)]
  return (['current', 'next'] as const).map((month) => {
    const [line] = linesOf(entries, filter, month, range)
    if (line?.exceedOutRange) return 'long overdue'
    return line?.cells.map(({ time, state }) => `${dayjs.unix(time).format('D')} ${state}`).join(', ')
  })
}

test.each([undefined, 0, -3, 0.01, '15天', 15.9])('a spacing of %s counts as 15 days', (space) => {
  const months = shown({ nextMaintain: on('05-05 09:30'), contract: { space } })
  expect(months).toEqual(['5 EXCEED, 20 PLAN', '4 PLAN, 19 PLAN'])
})

test('the range ends with the last day of next month', () => {
  // 10 June plus 20 days is 30 June, whose midnight still lies within the range.
  expect(shown({ nextMaintain: on('06-10'), contract: { space: '20' } })).toEqual([undefined, '10 PLAN, 30 PLAN'])
  const servicelog = [log('04-30', true), log('05-01', true)]
  expect(shown({ nextMaintain: on('07-01'), servicelog })).toEqual(['1 DONE', undefined])
})

test.each<[PlanState, string | undefined]>([
  ['All', '5 EXCEED_ORDER, 5 DONE, 20 WIP'],
  ['EXCEED', '5 EXCEED'],
  ['PLAN', '20 PLAN'],
  ['WIP', '20 WIP'],
  ['DONE', '5 DONE, 20 DONE'],
  ['EXCEED_ORDER', '5 EXCEED_ORDER'],
])('orders on due days, seen as %s', (state, cells) => {
  // The first entry of the 5th is taken for the late order and skipped, so its `false` never shows
  // as WIP; the second becomes DONE.
  const servicelog = [log('05-20', true), log('05-20', false), log('05-05', false), log('05-05', true)]
  const exceedlog = [log('05-05'), log('05-05')]
  expect(shown({ nextMaintain: on('05-05'), servicelog, exceedlog }, { state })[0]).toBe(cells)
})

test.each<[PlanState, boolean]>([
  ['All', true],
  ['EXCEED', true],
  ['WIP', true],
  ['PLAN', false],
  ['DONE', false],
])('an elevator that was due last month and is being maintained, seen as %s', (state, isShown) => {
  const line = isShown ? 'long overdue' : undefined
  // The due day lies before the range and gives no cell, but the running order of the 20th does,
  // which is why WIP matches and DONE doesn't.
  expect(shown({ nextMaintain: on('04-10'), servicelog: [log('05-20', false)] }, { state })).toEqual([line, line])
})

test.each<[PlanFilter, boolean]>([
  [{ plot: '翠湖', position: '1幢', staffId: 'li' }, true],
  [{ plot: '江畔' }, false],
  [{ position: '2幢' }, false],
  [{ staffId: 'chen' }, false],
])('%o', (filter, passes) => {
  const due = { nextMaintain: on('05-25') }
  const known = {
    plot: { id: 'p', str: '翠湖花园' },
    info: { position: '1幢' },
    clientgroup: { staff: [{ id: 'li' }] },
  }
  expect(Boolean(shown({ ...due, ...known }, filter)[0])).toBe(passes)
  // Missing fields count as empty text or as no staff, so an elevator without them fails all four
  // filters.
  expect(shown(due, filter)[0]).toBeUndefined()
})

test('lines gather under their plots, and a large plot is cut into blocks', () => {
  const at = (id?: string) => ({ elevator: { id: 'e', plot: id ? { id, str: id } : undefined } })
  // There are 42 lines of 'b', which fill one block of 40 and leave 2, ahead of 'a' because 'b'
  // came first.
  const blocks = blocksOf([at('b'), at('a'), at(), ...Array.from({ length: 41 }, () => at('b'))])
  expect(blocks.map(({ name, lines }) => name + lines.length)).toEqual(['b40', 'b2', 'a1', '1'])
})

test('only an overdue day asks for the order that made up for it', () => {
  const elevator = { id: 'e', exceedlog: [{ time: 9, status: false }] }
  expect(orderRequestOf(elevator, 'EXCEED', '5')).toEqual({ elevator: 'e', type: 'WIP', time: 9 })
  expect(orderRequestOf(elevator, 'DONE', '5')).toEqual({ elevator: 'e', type: 'DONE', time: '5' })
  expect(orderRequestOf({ id: 'e' }, 'EXCEED', '5').type).toBe('EXCEED')
})
