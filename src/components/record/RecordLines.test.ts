import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { day, yuan } from '@/utils/formats'
import RecordCard from './RecordCard.vue'
import type { LineField } from './RecordLines.vue'

interface Bill {
  count: number
  money: number
  time: number
  days?: number
  plot?: { str: string } | null
}

const record: Bill = { count: 0, money: 1250, time: 0, plot: null }

function shown(fields: LineField<Bill>[], slots = {}) {
  const card = mount(RecordCard<Bill>, { props: { record, fields }, slots })
  return card.findAll('dl > div').map((line) => line.text())
}

test.each<[string, LineField<Bill>[], string[]]>([
  ['0 is a value', [{ name: '数量:', prop: 'count', empty: '暂无' }], ['数量:0']],
  ['a hole is empty', [{ name: '小区:', prop: 'plot.str', empty: '暂无' }], ['小区:暂无']],
  [
    'lines of one field have each their own value',
    [
      { name: '元:', prop: 'money', parser: yuan },
      { name: '分:', prop: 'money', parser: (fen) => fen.toFixed(0) },
    ],
    ['元:12.5', '分:1250'],
  ],
  [
    'lines that need a value, or are hidden',
    [
      { name: '间隔:', prop: 'days', parser: (days) => `${days}天`, ifSet: true },
      { name: '时间:', prop: 'time', parser: day, ifSet: true },
      { name: '数量:', source: ({ count }) => count, ifSet: true },
      { name: '金额:', prop: 'money', hide: ({ count }) => count === 0 },
    ],
    ['数量:0'],
  ],
])('%s', (_, fields, lines) => {
  expect(shown(fields)).toEqual(lines)
})

test("a card's slot draws the line of its name, and the default slot none", () => {
  const fields: LineField<Bill>[] = [
    { name: '小区:', prop: 'plot.str' },
    { name: '金额:', source: ({ money }) => money },
  ]
  expect(shown(fields, { 'plot.str': '去选择', default: '备注' })).toEqual(['小区:去选择', '金额:1250'])
})

void ([
  // @ts-expect-error no such field
  { name: '小区:', prop: 'plot.name' },
  // @ts-expect-error a record is no time
  { name: '小区:', prop: 'plot', parser: day },
] satisfies LineField<Bill>[])
