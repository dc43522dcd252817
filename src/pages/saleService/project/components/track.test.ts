import { expect, test } from 'vitest'
import type { ProjectTrack, TrackLogEntry } from '@/api/saleService/records'
import { selectionIn, stagesOf, withFiles, withTick } from './track'

const now = new Date(2026, 5, 10, 15).getTime()
const dayOf = (day: number) => new Date(2026, 5, day).getTime() / 1000
const types = [{ id: 'plan' }]
const track: ProjectTrack = {
  trackTemplate: {
    id: 'template',
    stage: [
      { id: 'a', doc: { isMust: 1, config: types } },
      { id: 'b', doc: { isMust: 0, config: types } },
    ],
  },
  lastTrack: { id: 'b', str: '报价' },
}

test.each([
  ['begun today, after an earlier run', ['start', 'end', 'start'], 10, [true, false, false], 1],
  ['begun yesterday', ['start'], 9, [true], 2],
  ['ended', ['end', 'start', 'end', 'start'], 9, [true, true, false, false], undefined],
  ['ended twice', ['end', 'end'], 9, [true, false], undefined],
] as const)('only the latest run of a stage counts: %s', (_name, states, day, valid, days) => {
  const entry = (status: TrackLogEntry['status'], id = 'a') => ({
    id,
    local: { id, str: '' },
    status,
    inDay: dayOf(day),
  })
  const track_log = [entry('start', 'b'), ...states.map((status) => entry(status))]
  const { trackLog } = stagesOf({ ...track, track_log }, now)[0]!
  expect(trackLog.map((line) => line.valid)).toEqual(valid)
  expect(trackLog.flatMap(({ diffDay }) => diffDay ?? [])).toEqual(days ? [days] : [])
})

test('ticks and files leave each other alone, and only stages that ask for documents show them', () => {
  const file = { id: 'file' }
  const changed = withTick(withFiles(withTick(track, 'a', 'x', true), 'a', 'plan', [file, file]), 'a', 'y', true)
  expect(stagesOf(withTick(changed, 'a', 'x', false))).toMatchObject([
    { result: ['y'], documents: [{ files: [file] }] },
    { result: [], documents: [] },
  ])
})

test.each([
  [undefined, 'b'],
  ['a', 'a'],
  ['of the former template', 'b'],
])('the selection %s becomes %s', (before, after) => {
  expect(selectionIn(track, before)).toBe(after)
})
