// @vitest-environment node
import { expect, test } from 'vitest'
import { timeOn } from './clock'
import { Collection, type Reference } from './collection'
import type { Call, Reply } from './operation'

interface Repair {
  id: string
  title: string
  plot: Reference
  minutes: number
  inTime: number
}

const garden = { id: 'p1', str: '翠湖花园' }
const tower = { id: 'p2', str: '文溪大厦' }

function repairs() {
  const collection = new Collection<Repair>('b1')
  collection.add({ title: '门机异响', plot: garden, minutes: 40, inTime: timeOn('2026-05-01', '07:00') })
  collection.add({ title: '困人', plot: tower, minutes: 15, inTime: timeOn('2026-05-02', '07:00') })
  collection.add({ title: '按钮失灵', plot: garden, minutes: 120, inTime: timeOn('2026-05-03', '07:00') })
  return collection
}

test.each([
  [{}, ['门机异响', '困人', '按钮失灵']],
  [{ _sort: 'minutes desc' }, ['按钮失灵', '门机异响', '困人']],
  [{ _sort: 'plot.str asc', _page: 2, _limit: 2 }, ['困人']],
  [{ keywords: '花园' }, ['门机异响', '按钮失灵']],
  [{ plot: 'p2' }, ['困人']],
  [{ plot: { id: 'p1' }, title: '按钮' }, ['按钮失灵']],
  [{ plot: [garden, tower], minutes: { min: '20', max: 100 } }, ['门机异响']],
  [{ inTime: { min: '2026-05-02', max: '2026-05-02' } }, ['困人']],
  [{ plot: null, title: '', minutes: { min: null, max: '' } }, ['门机异响', '困人', '按钮失灵']],
])('the list asked for with %j', (request, titles) => {
  expect(
    repairs()
      .list(request)
      .list.map(({ title }) => title),
  ).toEqual(titles)
})

test('what is added, edited and deleted stays so', () => {
  const collection = repairs()
  const operations = collection.operations('/repair/')
  const run = (name: string, data: object) => operations[`/repair/${name}`]?.({ data } as Call)

  const { id } = (run('add', { title: '平层不准', plot: tower }) as Reply).fields
  run('edit', { id, minutes: 30 })
  expect(run('getInfo', { id })).toEqual({ id, title: '平层不准', plot: tower, minutes: 30 })
  run('del', { id })
  expect(run('getList', {})).toMatchObject({ count: 3, links: 1 })
  expect(() => run('getInfo', { id })).toThrow()
})
