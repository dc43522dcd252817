import { expect, test } from 'vitest'
import { toForm, toRequest } from './staffRecord'

const type = { id: 't', str: '特种设备作业人员证' }

test('an untouched record goes back as it came, without what only the server may set', () => {
  const stored = {
    id: '2',
    name: '李明',
    duty: '保养',
    password: 'never meant for the phone',
    card: [{ type, code: 'T33' }],
    inTime: 1,
    upTime: 2,
    isDel: false,
    client: { id: 'c' },
  }
  const form = toForm(stored)
  expect(JSON.parse(JSON.stringify(toRequest(form)))).toEqual({
    id: '2',
    name: '李明',
    duty: '保养',
    moreContact: [],
    card: [{ type, code: 'T33' }],
  })
})
