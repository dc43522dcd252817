// @vitest-environment node
import { expect, test } from 'vitest'
import { addTo, type Call, variants } from './operation'
import { joinAreas } from './routes'

test('areas share a path by a field of the request, and add to its answers', async () => {
  // `late` stands first, yet its fields are added after another operation has answered.
  const operate = joinAreas({
    late: addTo({ '/init': () => ({ added: 1 }) }),
    plain: { '/init': () => ({ by: 'plain' }) },
    stock: variants('/init', { store: () => ({ by: 'stock' }) }),
    lists: variants('/init', { plot: () => ({ by: 'lists' }) }, 'name'),
  })
  // The joined function reads only `data` of a call, so the rest is left out.
  const ask = async (data: object, path = '/init') => (await operate(path, { data } as Call)).fields.data
  expect(await ask({ __type: 'store' })).toEqual({ by: 'stock', added: 1 })
  expect(await ask({ name: 'plot' })).toEqual({ by: 'lists', added: 1 })
  // No variant fits this value, so the operation without a field answers.
  expect(await ask({ __type: 'other' })).toEqual({ by: 'plain', added: 1 })
  // Each variant fits by its own field, which shows only once a call carries both.
  await expect(ask({ __type: 'store', name: 'plot' })).rejects.toThrow('stock and lists both answer')
  await expect(ask({}, '/unknown')).rejects.toMatchObject({ status: 404 })
})

// Runs once for a plain path and once for a variant. The clash is found while joining, before any
// call.
test.each([{ '/init': () => 1 }, variants('/init', { store: () => 1 })])('no two areas answer the same', (same) => {
  expect(() => joinAreas({ one: same, other: same })).toThrow('one and other both answer /init')
})
