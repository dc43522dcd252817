/*
 * Follows a staff record through toForm and back through toRequest, and checks which fields are
 * dropped, which are filled in and when a password is sent.
 */
import { expect, test } from 'vitest'
import { asItCame, copyOf, tidy } from '@/utils/helpers/holes'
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
  // The pass through JSON drops keys that hold undefined, as sending would. The empty moreContact
  // and endTime come from toForm.
  expect(JSON.parse(JSON.stringify(toRequest(form)))).toEqual({
    id: '2',
    name: '李明',
    duty: '保养',
    moreContact: [],
    card: [{ type, code: 'T33', endTime: '' }],
  })
})

test.each([[null], [''], ['old']])('a stored password of %j is never overwritten by an empty one', (password) => {
  // toForm has already taken the stored password out, so the form starts without one whatever was
  // stored.
  const form = copyOf(toForm(tidy({ id: '2', name: '李明', password: password as string })))
  expect(asItCame(toRequest(form))).not.toHaveProperty('password')
  expect(asItCame(toRequest({ ...form, password: '' }))).not.toHaveProperty('password')
  expect(asItCame(toRequest({ ...form, password: 'new123' }))).toHaveProperty('password', 'new123')
})
