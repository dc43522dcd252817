/*
 * Checks the three-way merge of lists, and of records with lists, that several people edit at
 * once. Each case gives the state at the start, what the user made of it and what the others have
 * stored by now, then the expected result. Most cases turn on how entries are matched across the
 * three: by address, by id, or by their JSON text, with a running number for equal ones.
 */
import { expect, test } from 'vitest'
import { inPlace, mergedList, withMergedLists, withOwnChanges, withoutId } from './mergedList'

const bill = (id: string, money = 1) => ({ id, money })
const start = [bill('a'), bill('b'), bill('c')]

// In the last case the user's list also lacks b and c. They were there at the start, so they count
// as taken out and don't come back from `now`.
test.each([
  { what: 'nothing was done', own: start, now: start, merged: start },
  { what: 'a colleague has added one', own: start, now: [...start, bill('d')], merged: [...start, bill('d')] },
  { what: 'the user has', own: [...start, bill('d')], now: start, merged: [...start, bill('d')] },
  { what: 'a colleague has taken one out', own: start, now: start.slice(1), merged: start.slice(1) },
  { what: 'the user has taken it out', own: start.slice(1), now: start, merged: start.slice(1) },
  {
    what: 'a colleague has changed one',
    own: start,
    now: [bill('a', 9), ...start.slice(1)],
    merged: [bill('a', 9), ...start.slice(1)],
  },
  { what: 'both have changed it', own: [bill('a', 5)], now: [bill('a', 9), ...start.slice(1)], merged: [bill('a', 5)] },
])('the list of several people when $what', ({ own, now, merged }) => {
  expect(mergedList(start, own, now)).toEqual(merged)
})

// The two empty texts get the keys `"" 1` and `"" 2`, so neither swallows the other. The second
// case returns `now` as it is, since `start` and `own` are equal.
test.each([
  {
    what: 'equal entries stay as many as they are',
    lists: [
      ['', ''],
      ['', '', '1'],
      ['', ''],
    ],
    merged: ['', '', '1'],
  },
  {
    what: 'a list that the user left alone keeps its new order',
    lists: [
      ['1', '2'],
      ['1', '2'],
      ['3', '2'],
    ],
    merged: ['3', '2'],
  },
  {
    what: 'two of one day stay two',
    lists: [
      [bill('a'), bill('a', 2)],
      [bill('a'), bill('a', 2), 'b'],
      [bill('a'), bill('a', 2)],
    ],
    merged: [bill('a'), bill('a', 2), 'b'],
  },
])('$what', ({ lists: [start, own, now], merged }) => {
  expect(mergedList<object | string>(start, own, now)).toEqual(merged)
})

// The picked entries have other fields than those at the start, so all look changed. Li still
// goes, because the key was there at the start and is missing now, while ma is new and stays.
test('who is taken out by a colleague stays out, though the pick list has made their entry anew', () => {
  const people = [
    { id: 'li', name: '李明', team: '一部' },
    { id: 'wu', name: '吴静' },
  ]
  const picked = [...people, { id: 'ma' }].map(({ id }) => ({ id, str: id }))
  expect(mergedList<object>(people, picked, people.slice(1))).toEqual(picked.slice(1))
})

// The address is the key, so a new name is a change to the same entry and not one entry removed
// and another added.
test.each([
  ['gives another name too', [{ name: 'mine', url: '/1' }]],
  ['takes out', []],
])('a file that a colleague has renamed, and that the user %s', (_, own) => {
  expect(mergedList([{ name: 'old', url: '/1' }], own, [{ name: 'theirs', url: '/1' }])).toEqual(own)
})

// Were the id to come before the address as key, the stored photo would look like a colleague's
// addition and return.
test('a photo that is stored without the id of its upload can be taken out again', () => {
  expect(mergedList([{ id: 'new', url: '/1' }], [], [{ url: '/1' }])).toEqual([])
})

// An empty address must not serve as a key, or these contacts would be matched by position alone.
// Their JSON text is used instead: 1 was taken out by the user, 2 by a colleague, and 3 was added.
test('contacts without a picture are no less told apart', () => {
  const contact = (tel: string) => ({ tel, url: '' })
  expect(mergedList(['1', '2'].map(contact), [contact('2')], ['1', '3'].map(contact))).toEqual([contact('3')])
})

test('photos without an id, beside a text of the user', () => {
  const own = { content: 'new', images: ['1.jpg'] }
  const now = { content: 'old', images: ['1.jpg', '2.jpg'] }
  const merged = withMergedLists({ content: 'old', images: ['1.jpg'] }, own, now)
  expect(merged).toEqual({ content: 'new', images: ['1.jpg', '2.jpg'] })
})

// Row 0 was changed by both, so the user's night wins; row 1 only by the colleague, so late is
// taken. Without the places as ids the result would be three rows: night, late, late.
test('a weekday that both have changed is there once, in its place', () => {
  const [start, own, now] = [
    ['day', 'day'],
    ['night', 'day'],
    ['late', 'late'],
  ].map((week) => inPlace(week.map((shift) => ({ shift }))))
  expect(withoutId(mergedList(start, own, now))).toEqual([{ shift: 'night' }, { shift: 'late' }])
})

test('a list that was emptied may be null, and stays so', () => {
  const start = { labels: [{ id: 'a' }] }
  expect(withMergedLists<{ labels: { id: string }[] | null }>(start, { labels: null }, start)).toEqual({ labels: null })
})

// With the same customer the untouched contacts follow the colleague's. With another one the list
// isn't merged, and the user's contacts stay with the user's customer.
test.each([
  ['the same customer', 'lift', ['wu']],
  ['another customer', 'crane', ['ma']],
])('the contacts of a contract that a colleague has given %s meanwhile', (_, customer, merged) => {
  const start = { customer: 'lift', contacts: ['ma'] }
  const now = { customer, contacts: ['wu'] }
  expect(withMergedLists(start, start, now, { contacts: 'customer' })).toEqual({ customer: 'lift', contacts: merged })
})

// `handler` is undefined both at the start and in the user's record, so it counts as untouched. It
// is found only because the names in `now` are looked through too.
test('a field that was left out, for it was empty, is as a colleague has filled it', () => {
  const start: { remark: string; handler?: string } = { remark: 'old' }
  const now = { remark: 'old', handler: 'ma' }
  expect(withOwnChanges(start, { remark: 'new' }, now)).toEqual({ remark: 'new', handler: 'ma' })
})
