/*
 * Checks what filter rows put into a request, and how a flat list of entries turns into options.
 * Each row of the table goes through `convert2Request` with a value or, where that is undefined,
 * with the row's own default, as in a filter nobody has touched.
 */
import { expect, test } from 'vitest'
import { convert2Request } from '@/utils/helpers/convert2Request'
import { treeOptions } from '../dialog/pickLists'
import { defaultValueOf } from '../form/FormItems/fields'
import type { FilterPopupItem } from './FilterPopup/filterItems'
import { choiceFilter, dateRangeFilter, flat, moneyRangeFilter, optionalChoiceFilter, yesOrNo } from './filters'

/**
 * In seconds. Without a zone the text is read as local time, so this is midnight wherever the
 * tests run.
 */
const min = new Date('2024-05-01T00:00:00').getTime() / 1000
/**
 * An id of 0 must arrive as 0 and not pass for an empty choice.
 */
const open = { id: 0, str: '待处理' }

test.each<[item: FilterPopupItem, value: unknown, request: object]>([
  [choiceFilter('', 'bill.isOver', yesOrNo), undefined, { bill: { isOver: '' } }],
  [flat(choiceFilter('', 'bill.status', [open])), open, { 'bill.status': 0 }],
  [optionalChoiceFilter('', 'status', [open]), undefined, {}],
  [moneyRangeFilter('', 'bill.money'), { min: 0, max: null }, { bill: { money: { min: 0, max: null } } }],
  [flat(moneyRangeFilter('', 'money')), undefined, { 'money-min': null, 'money-max': null }],
  [dateRangeFilter('', 'time', { mode: 'year-month' }), { min, max: null }, { time: { min: '2024-05', max: null } }],
  [
    flat(dateRangeFilter('', 'time', { mode: 'year-month', pattern: 'YYYY-MM-DD' })),
    { min },
    { 'time-min': '2024-05-01' },
  ],
])('row %# sends %j', (item, value, request) => {
  expect(convert2Request({ [item.prop]: value ?? defaultValueOf(item) }, [item])).toEqual(request)
})

test('options of a flat tree read as their ways, each once; one that comes before its parent is not offered', () => {
  const entry = (title: string, level: number | string, fid: string) => ({ id: title, title, level, fid })
  const entries = [
    entry('早', 1, '收入'),
    entry('收入', '0', '0'),
    entry('支出', 0, '收入'),
    entry('维保', 1, '收入'),
    entry('年费', 2, '维保'),
  ]
  // 支出 names a parent but has level 0, so it reads as a root. 维保 moves ahead of it, to its parent.
  expect(treeOptions(entries).map(({ str }) => str)).toEqual(['收入', '收入 > 维保', '收入 > 维保 > 年费', '支出'])
})
