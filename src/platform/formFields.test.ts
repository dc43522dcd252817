// @vitest-environment node
import { readRequest } from '@server/request'
import { expect, test } from 'vitest'
import { formFields } from './formFields'

test('nested data reaches the server whole, as texts', async () => {
  const form = new FormData()
  const data = {
    id: 7,
    remark: '',
    nothing: null,
    left: undefined,
    filter: { _scope: 'all', plot: { id: '3' } },
    ids: [1, 2],
    rows: [{ name: '曳引机', done: false }],
    none: [],
  }
  for (const [name, text] of formFields(data)) form.append(name, text)

  const received = await readRequest(new Request('http://127.0.0.1/', { method: 'POST', body: form }))
  expect(received.data).toEqual({
    id: '7',
    remark: '',
    nothing: '',
    filter: { _scope: 'all', plot: { id: '3' } },
    ids: ['1', '2'],
    rows: [{ name: '曳引机', done: 'false' }],
    none: '',
  })
})
