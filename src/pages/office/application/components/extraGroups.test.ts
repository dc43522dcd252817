/*
 * Follows a template's custom fields from their JSON to the collected form. `moduleOf` wraps a
 * configuration as the server sends it, `buildGroups` reads it, and `setValue` and `fillFrom`
 * change the result in place, so the steps of the cascade test build on each other. The last test
 * checks which addresses a select may load its options from.
 */
import { expect, test, vi } from 'vitest'
import { Server } from '@/utils/environments'
import { buildGroups, collect, fillFrom, setValue } from './extraGroups'
import { optionsAddress } from './extraRows'

vi.spyOn(console, 'warn').mockImplementation(() => {})

/**
 * A string goes in as it is, so that broken JSON can be tested. The custom values are a title and
 * a setting.
 */
const moduleOf = (config: object | string, ...customValues: string[]) => ({
  module: { id: '1', remark: typeof config === 'string' ? config : JSON.stringify(config) },
  customValues,
})

test('what is unreadable is lost alone', () => {
  // The first field has no tag, the second is null and the third has a cascade that isn't a list.
  // Each throws while it is read, and 'c' remains.
  const contents = [{ type: 'input' }, null, { type: 'select', tag: 'b', config: { cascade: 1 } }, { tag: 'c' }]
  const groups = buildGroups([moduleOf('{', '坏'), { customValues: ['空'] }, moduleOf({ contents }, '好')])
  expect(groups.map(({ title, fields }) => [title, fields.map(({ tag }) => tag)])).toEqual([['好', ['c']]])
})

test('a single field takes its label and its setting from the template', () => {
  const single = (type: string, setting: string) =>
    moduleOf({ search: '__proto__', contents: [{ type }] }, type, setting)
  const groups = buildGroups([single('select', '甲\n乙'), single('image', 'camera'), single('input', 'date')])
  const [select, image, date] = groups.map(({ fields }) => fields[0]!)
  expect(select!.options?.[1]).toEqual({ id: 1, str: '乙' })
  expect(image!.photoSources).toEqual(['camera'])

  setValue(groups[2]!, date!, new Date(2024, 2, 5).getTime() / 1000)
  const sent = '{"title":"input","contents":[{"name":"input","inputType":"date","type":"input","value":"2024-03-05"}]}'
  // The three groups share one search key, and the last of them wins. The key must come out as an
  // ordinary property of the object.
  expect(JSON.stringify(collect(groups).search)).toBe(`{"__proto__":${sent}}`)
})

test('a select follows the one that it depends on', () => {
  const select = (tag: string, referenceTag?: string) => ({
    type: 'select',
    tag,
    config: referenceTag && { cascade: [{ referenceTag }] },
  })
  const group = buildGroups([moduleOf({ contents: [select('a'), select('b', 'a'), select('c', 'b')] })])[0]!
  const choose = (place: number, id?: number) => setValue(group, group.fields[place]!, id === undefined ? null : { id })
  const state = () => group.fields.map(({ isLocked, value }) => (isLocked ? 'locked' : value ? 'set' : 'open')).join()

  expect(state()).toBe('open,locked,locked')
  // The id 0 is a real choice and unlocks the next select.
  choose(0, 0)
  choose(1, 5)
  choose(2, 6)
  // Choosing the same id again must not empty the selects below.
  choose(0, 0)
  expect(state()).toBe('set,set,set')
  choose(0, 1)
  expect(state()).toBe('set,open,locked')
  // The record's 'b' is dropped, because 'a' changes from 1 to 2 and empties what depends on it.
  fillFrom(group, { a: { id: 2 }, b: { id: 5 } })
  expect(state()).toBe('set,open,locked')
  choose(0)
  expect(state()).toBe('open,locked,locked')
})

test.each([
  ['/weixin/list?name=a', '/weixin/list?name=a'],
  [`${Server.origin}/weixin/list`, '/weixin/list'],
  ['//other.test/list', 'http://other.test/list'],
  ['/\\other.test/list', 'http://other.test/list'],
  ['javascript:alert(1)', undefined],
  ['http://', undefined],
])('the options at %s', (url, address) => {
  // An address without a scheme takes that of the server, so both schemes are compared as one.
  expect(optionsAddress(url)?.replace('https:', 'http:')).toBe(address)
})
