// @vitest-environment node
import { expect, test } from 'vitest'
import { Collection } from './collection'
import { idOf } from './ids'
import type { Call, Reply } from './operation'
import type { Reference } from './reference'

interface Repair {
  id: string
  title: string
  plot: Reference
  minutes: number
}

const garden = { id: 'p1', str: '翠湖花园' }
const tower = { id: 'p2', str: '文溪大厦' }

function repairs() {
  const collection = new Collection<Repair>('repairs')
  collection.add({ title: '门机异响', plot: garden, minutes: 40 })
  collection.add({ title: '困人', plot: tower, minutes: 15 })
  collection.add({ title: '按钮失灵', plot: garden, minutes: 120 })
  return collection
}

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

test('an id is known before its record is made, and belongs to one kind', () => {
  expect(repairs().find(idOf('repairs', 2)).title).toBe('困人')
  expect(() => repairs().find(idOf('bills', 2))).toThrow()
  expect(idOf('bills', 300)).toMatch(/^[\da-f]{24}$/)
})
