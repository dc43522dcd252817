import { expect, test } from 'vitest'
import { day, duration, minute, month, nameOf, quantity, second, yuan } from './formats'

const formats = { month, day, minute, second, duration, yuan, quantity, nameOf }

const time = new Date('2024-05-06T08:03:09').getTime() / 1000

test.each<[keyof typeof formats, value: unknown, text: string]>([
  ['month', time, '2024-05'],
  ['day', String(time), '2024-05-06'],
  ['minute', time, '2024-05-06 08:03'],
  ['second', time, '2024-05-06 08:03:09'],
  ['day', 0, ''],
  ['day', 'soon', ''],
  ['duration', 3605, '1小时0分钟5秒'],
  ['duration', 0, '0秒'],
  ['duration', 59.5, ''],
  ['yuan', 1250, '12.5'],
  ['yuan', '120000000', '1200000'],
  ['yuan', 0, '0'],
  ['yuan', '****', '****'],
  ['quantity', 125, '12.5'],
  ['quantity', 12.5, '1.3'],
  ['quantity', 0, '0'],
  ['quantity', '****', '****'],
  ['nameOf', { id: '1', str: '翠湖花园' }, '翠湖花园'],
  ['nameOf', [{ name: '王工' }, { id: '2' }, null, { name: '李工' }], '王工,李工'],
  ['nameOf', '王工', '王工'],
])('%s of %j reads "%s"', (name, value, text) => {
  expect((formats[name] as (value: unknown) => string)(value)).toBe(text)
})

test('an empty value is an empty text in every format', () => {
  for (const format of Object.values(formats) as ((value: unknown) => string)[])
    expect([null, undefined, ''].map(format)).toEqual(['', '', ''])
})
