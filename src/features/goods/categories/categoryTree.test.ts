import { expect, test } from 'vitest'
import { categoryTree } from './categoryTree'

const records = [
  { id: 'early', fid: 'a', title: '先到' },
  { id: 'a', fid: '0', title: '曳引', thumbnail: '/a.png', thumbnailLocal: '/static/a.png' },
  { id: 'a1', fid: 'a', title: '钢丝绳' },
  { id: 'deep', fid: 'a1', title: '8毫米' },
  { id: 'b', fid: 0, name: '门系统', thumbnail: '' },
]

test('only two levels are kept, and only children that follow their main category', () => {
  expect(categoryTree(records)).toEqual([
    { id: 'a', title: '曳引', thumbnail: '/static/a.png', children: [{ id: 'a1', title: '钢丝绳' }] },
  ])
})

test('on request the number 0 marks a main category too', () => {
  const [, second] = categoryTree(records, { numericTop: true, defaultThumbnail: 'none.png' })
  expect(second).toEqual({ id: 'b', title: '门系统', thumbnail: 'none.png', children: [] })
})
