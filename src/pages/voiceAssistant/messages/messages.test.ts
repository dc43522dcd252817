import { expect, test } from 'vitest'
import { tidy } from '@/utils/helpers/holes'
import { choiceData, choicesOf, choiceText } from './choices'
import { soundLength, withFileName } from './documents'
import { generateMessageFromRemote } from './message'
import { pickSuggestions } from './suggestions'

test.each([
  [{ type: 'result', data: { type: { id: '641942591dbdbe7f9263b592' } } }, 'ResultCard'],
  [{ type: 'document', data: { type: 'file' } }, 'MessageAnswerDocumentFile'],
  [{ type: 'result', data: { type: { id: 'newer' } } }, 'MessageHintUnsupported'],
  [{ type: 'document', data: { type: 'constructor' } }, 'MessageHintUnsupported'],
  [{ type: 'notice' }, 'MessageHintUnsupported'],
  [undefined, 'MessageHintUnsupported'],
])('%j is drawn by %s', (answer, name) => expect(generateMessageFromRemote(answer).componentType).toBe(name))

test("only a document loses its editor's fields", () => {
  const data = { type: 'text', fileData: 'large', remark: '备注' }
  expect(generateMessageFromRemote({ type: 'document', data }).data).toEqual({ type: 'text' })
  expect(generateMessageFromRemote({ type: 'notice', data }).data).toEqual(data)
})

test.each([
  [10, 4, 'hhhrr'],
  [1, 4, 'hrrrr'],
  [10, 1, 'hhhhr'],
  [0, 0, ''],
])('%i own questions and %i recommendations are offered as "%s"', (own, recommended, kinds) => {
  const many = (count: number, kind: string) => Array.from({ length: count }, (_, place) => kind + place)
  const picked = new Set(pickSuggestions(many(own, 'h'), many(recommended, 'r')))
  expect([...picked].map(([kind]) => kind).join('')).toBe(kinds)
})

test('a choice is worded and sent as the answer says', () => {
  const record = { id: '1', str: '甲', name: '张三', team: { id: 't' } }
  const ask = {
    source: { valueRender: [{ prop: 'name' }, '：', { prop: 'mobile' }] },
    submit: { props: { teamId: 'team.id', name: null } },
  }
  expect([choiceText(record, ask), choiceData(record, ask)]).toEqual(['张三：', { teamId: 't', name: '张三' }])
  expect([choiceText(record, {}), choiceData(record, {})]).toEqual(['甲', record])
  expect(choiceData(record, tidy({ submit: { props: { id: null } } }))).toEqual({ id: '1' })
})

test.each(['//other.example/x', '/\\other.example', 'list'])('choices are never asked of %s', (url) => {
  expect(choicesOf({ source: { url } })).toEqual([])
})

test.each([
  [42.9, '42"'],
  [125, `2' 5"`],
  [Infinity, '---'],
])('%f seconds are shown as %s', (seconds, text) => expect(soundLength(seconds)).toBe(text))

test.each([
  ['/a.pdf', '合同', '/a.pdf?name=合同'],
  ['/a.pdf?v=2', 'A&B #1', '/a.pdf?v=2&name=A%26B%20%231'],
])('%s is downloaded as %s', (src, name, address) => expect(withFileName(src, name)).toBe(address))
