/*
 * Pins down how a contact becomes a directory entry and how entries are searched. The contacts go
 * through toPerson first, and groupPeople then filters the resulting people and sorts them under
 * letters.
 */
import { expect, test } from 'vitest'
import type { Contact } from '@/api/user/contact'
import { groupPeople, toPerson } from './people'

const viewer = { id: '1', name: '王建国', clientTeam: { id: 'east' } }
const department = (id: string, fid: string) => ({ id, fid, name: id })

// The first character of the first spelling decides, so ['Zeng', 'Ceng'] gives Z. "ä" becomes "Ä"
// in upper case, which lies outside A to Z and falls under "#".
test.each<[Contact['PY'], letter: string]>([
  [{ str: 'wang' }, 'W'],
  [{ str: ['Zeng', 'Ceng'] }, 'Z'],
  [{ str: '7days' }, '#'],
  [{ str: 'ägir' }, '#'],
  [{ str: '' }, '#'],
  [undefined, '#'],
])('a name spelled %j stands under %s', (PY, letter) => {
  expect(toPerson({ id: '2', name: '', PY }).letter).toBe(letter)
})

test('colleagues in the department of the viewer and below it are marked, the viewer as such', () => {
  const marks = (id: string, top: Contact['clientTeam'], who?: typeof viewer) => {
    const { isSelf, isChild } = toPerson({ id, name: '', clientTeam: top }, who)
    return [isSelf, isChild]
  }
  const east = department('east', '0')
  expect(marks('1', { top: [east] }, viewer)).toEqual([true, false])
  expect(marks('2', { top: [east] }, viewer)).toEqual([false, true])
  // "night" has another id than the viewer's department, but its fid is "east", and that match is
  // enough.
  expect(marks('2', { top: [department('night', 'east')] }, viewer)).toEqual([false, true])
  expect(marks('2', { top: [department('west', '0')] }, viewer)).toEqual([false, false])
  // Neither side has a department id here. Two missing ids are equal to each other, so without the
  // check for a viewer's department this colleague would be marked.
  expect(marks('2', { top: [{ name: '库房' } as never] }, { id: '1', name: '' } as never)).toEqual([false, false])
})

test('people are found by a part of their name or number', () => {
  const people = [
    { id: '1', name: '周海', mobile: '13800001111', PY: { str: 'zh' } },
    { id: '2', name: '李明' },
    { id: '3', name: '赵明', mobile: '13900002222', PY: { str: 'zm' } },
  ].map((contact) => toPerson(contact))
  const found = (words: string) =>
    groupPeople(people, words).map((group) => [group.letter, ...group.people.map((one) => one.id)])
  // Every string includes the empty one, so an empty search keeps everybody. "#" comes last
  // because it ends the list of letters.
  expect(found('')).toEqual([
    ['Z', '1', '3'],
    ['#', '2'],
  ])
  expect(found('明')).toEqual([
    ['Z', '3'],
    ['#', '2'],
  ])
  expect(found('0001')).toEqual([['Z', '1']])
})
