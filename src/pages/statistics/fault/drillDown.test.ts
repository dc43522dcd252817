/*
 * Pins down the request that each level of the fault statistics builds from the query it was
 * opened with, and how the trail of titles is read back from its text form.
 */
import { expect, test } from 'vitest'
import { levels, trailOf } from './drillDown'

/**
 * Holds ids for several levels at once, so each row also proves that a level leaves out those it
 * does not use.
 */
const belowFault = { type: 'rate', isFaultList: '1', id: 'f', wygroupId: 'w', plotId: 'p' }

test.each([
  ['fault', belowFault, { type: 'rate' }],
  ['wygroup', belowFault, { type: 'rate', listType: 'wygroup', id: 'f' }],
  ['plot', belowFault, { type: 'rate', listType: 'plot', id: 'f', wygroupId: 'w' }],
  ['elevator', belowFault, { type: 'rate', listType: 'elevator', id: 'f', plotId: 'p' }],
  ['plot', { type: 'wygroup', wygroupId: 'w' }, { type: 'plot', listType: 'plot', wygroupId: 'w' }],
  ['staff', { type: 'plot' }, { type: 'repair' }],
] as const)('the %s list, opened with %j, asks for %j', (level, query, fields) => {
  expect(levels[level].fields(query)).toEqual(fields)
})

// "12" parses as JSON but is no array, so the text itself becomes the step.
test.each([
  ['["故障率统计","A&B"]', ['故障率统计', 'A&B']],
  ['故障率统计', ['故障率统计']],
  ['12', ['12']],
  [undefined, []],
])('the trail of %s', (title, trail) => {
  expect(trailOf(title)).toEqual(trail)
})
