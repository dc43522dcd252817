/*
 * Checks that remark and links survive the way from a stored line to what is sent, whether they
 * are absent, null, empty or filled.
 */
import { expect, test } from 'vitest'
import { asItCame, copyOf, tidy } from '@/utils/helpers/holes'
import { storedNotes } from './formatRelevancy'

/**
 * The empty sheet list makes the conversion run without any link to convert.
 */
const noLinks = { orderList: [], projectList: [], procurementsheetInfo: { list: [] } }

test.each([
  ['says nothing of them', {}, { remark: null, relevancy: null }],
  ['has null', { remark: null, relevancy: null }, { remark: null, relevancy: null }],
  ['has no links', { relevancy: noLinks }, { remark: null, relevancy: noLinks }],
  [
    'has some',
    { remark: { content: '整根' }, relevancy: { ...noLinks, projectList: [{ id: 'p' }] } },
    { remark: { content: '整根' }, relevancy: { ...noLinks, projectList: [{ id: 'p' }] } },
  ],
])('remark and links of a stored line are sent when the answer %s', (_, line, sent) => {
  // `toEqual` disregards undefined keys, such as an `applysheetInfo` that was never answered.
  expect(asItCame(storedNotes(copyOf(tidy(line as object))))).toEqual(sent)
})
