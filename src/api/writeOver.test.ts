import { expect, test } from 'vitest'
import { mergedList } from '@/utils/helpers/mergedList'
import type { APIResult } from './createAPI'
import { changesOver, mergingWriter } from './writeOver'

const answers = {
  arrived: { raw: [{ errMsg: 'request:fail' }] },
  lost: { raw: [{ errMsg: 'request:fail' }] },
  refused: { raw: [{ errMsg: 'request:ok' }] },
  done: { raw: [{ errMsg: 'request:ok' }] },
}
type Answer = keyof typeof answers

interface Try<Entry> {
  own: Entry[]
  ends: Answer
  /** What somebody else then makes of the stored list */
  colleague?: (stored: Entry[]) => Entry[]
}

async function stored<Entry extends object | string>(
  start: Entry[],
  tries: Try<Entry>[],
  store = (list: Entry[]) => list,
) {
  const writeMerged = mergingWriter(mergedList<Entry>)
  let now = start
  for (const { own, ends, colleague = (list: Entry[]) => list } of tries) {
    await writeMerged({ start, own, now }, async (merged) => {
      if (ends === 'arrived' || ends === 'done') now = store(merged)
      return answers[ends] as APIResult<unknown>
    })
    now = colleague(now)
  }
  return now
}

const adds = (name: string) => (list: string[]) => [...list, name]
const removes = (name: string) => (list: string[]) => list.filter((other) => other !== name)

const unanswered = ['arrived', 'lost'] as const
test.each(unanswered)(
  'whoever saves again after a try that has %s without an answer gets what they chose last',
  async (ends) => {
    const cases: Record<string, { tries: Try<string>[]; result: string[] }> = {
      'what was added is taken back': {
        tries: [
          { own: ['a', 'b', 'mine'], ends, colleague: adds('theirs') },
          { own: ['a', 'b'], ends: 'done' },
        ],
        result: ['a', 'b', 'theirs'],
      },
      'what was taken out is put back': {
        tries: [
          { own: ['b'], ends, colleague: adds('theirs') },
          { own: ['a', 'b'], ends: 'done' },
        ],
        result: ['a', 'b', 'theirs'],
      },
      'the same is sent again': {
        tries: [
          { own: ['b', 'mine'], ends, colleague: adds('theirs') },
          { own: ['b', 'mine'], ends: 'done' },
        ],
        result: ['b', 'mine', 'theirs'],
      },
      'a colleague has taken out another': {
        tries: [
          { own: ['a', 'b', 'mine'], ends, colleague: removes('a') },
          { own: ['a', 'b', 'mine'], ends: 'done' },
        ],
        result: ['b', 'mine'],
      },
      'the next try is refused': {
        tries: [
          { own: ['b'], ends },
          { own: ['a', 'b'], ends: 'refused' },
          { own: ['a', 'b'], ends: 'done' },
        ],
        result: ['a', 'b'],
      },
      'the next try gets no answer either': {
        tries: [
          { own: ['a', 'b', 'mine'], ends, colleague: adds('theirs') },
          { own: ['a', 'b'], ends: 'lost', colleague: removes('b') },
          { own: ['a', 'b'], ends: 'done' },
        ],
        result: ['a', 'theirs'],
      },
    }
    for (const [what, { tries, result }] of Object.entries(cases)) {
      expect(await stored(['a', 'b'], tries), what).toEqual(result)
    }
  },
)

interface Bill {
  id?: string
  money: number
  isAuto?: boolean | number
}

test.each(unanswered)(
  'rows that get their ids from the server are not doubled after a try that has %s',
  async (ends) => {
    const start: Bill[] = [{ id: 'a', money: 1 }]
    const added: Bill[] = [{ money: 1 }, { money: 1 }, { money: 2, isAuto: true }]
    let id = 0
    const store = (list: Bill[]) =>
      list.map(({ isAuto = 0, ...bill }) => ({ id: `new${++id}`, ...bill, isAuto: Number(isAuto) }))
    const list = await stored<Bill>(
      start,
      [
        { own: [...start, ...added], ends, colleague: (bills) => [...bills, { id: 'b', money: 3 }] },
        { own: [...start, ...added.slice(1)], ends: 'done' },
      ],
      store,
    )
    expect(list.map(({ money }) => money)).toEqual([1, 1, 2, 3])
  },
)

test('rows that the user changes in place after a try are remembered as they were sent', async () => {
  const start = [{ id: 'a', money: 1 }]
  const row = { id: 'a', money: 5 }
  const writeMerged = mergingWriter(mergedList<Bill>)
  const send = (now: Bill[], answer: Answer) =>
    new Promise<Bill[]>((resolve) => {
      void writeMerged({ start, own: [row], now }, async (merged) => {
        resolve(merged)
        return answers[answer] as APIResult<unknown>
      })
    })
  const sent = structuredClone(await send(start, 'arrived'))
  await Promise.resolve()
  row.money = 1
  expect(await send(sent, 'done')).toEqual(start)
})

test.each(unanswered)(
  'what a colleague adds to an old row without an id outlasts a second save, after a try that has %s',
  async (ends) => {
    const [old, completed, mine] = [{ name: 'wu' }, { name: 'wu', remark: 'boss' }, { name: 'li' }]
    const own = [old, mine]
    const tries: Try<object>[] = [
      { own, ends, colleague: ([, ...others]) => [completed, ...others] },
      { own, ends: 'done' },
    ]
    expect(await stored<object>([old], tries)).toEqual(expect.arrayContaining([completed, mine]))
    expect(await stored<object>([old], tries)).toHaveLength(2)
  },
)

const [contact, bill] = [
  { name: 'wu', tel: '1' },
  { money: 5, isAuto: 1, type: { id: 't', str: 'parts' } },
]
test.each<[string, object, object, object]>([
  ['a row that the server has completed', contact, { ...contact, remark: '' }, contact],
  ['one with an id, on which something may hang by now', bill, { id: 'new', money: 5, isAuto: true }, bill],
  ['one whose type is stored with fewer fields', bill, { id: 'new', ...bill, type: { id: 't' } }, bill],
  ['one that the user has changed since', contact, { id: 'new', ...contact }, { name: 'wu', tel: '', remark: 'boss' }],
])('a new row that arrived without an answer is there once, and as it is entered: %s', async (_, row, kept, own) => {
  const writeMerged = mergingWriter(mergedList<object>)
  await writeMerged({ start: [], own: [row], now: [] }, async () => answers.arrived as APIResult<unknown>)
  await writeMerged({ start: [], own: [own], now: [kept] }, async (merged) => {
    expect(merged).toEqual([{ ...own, id: Object(kept).id }])
    return answers.done as APIResult<unknown>
  })
})

test('a dialog shows what it finds as it opens, and writes over what has come since', async () => {
  const stored = { text: 'theirs', images: ['a'] }
  const start = { text: 'old', images: [] as string[] }
  const write = changesOver({
    find: (async () => ({ status: { success: true }, response: { data: structuredClone(stored) } })) as never,
    request: {},
    draftOf: (now: typeof stored) => now,
    start,
    write: async (merged) => ({ ...answers.done, merged }) as never,
  })
  start.images.push('mine')
  await expect.poll(() => start.text).toBe('theirs')
  stored.images.push('b')
  expect(await write(start)).toMatchObject({ merged: { text: 'theirs', images: ['mine', 'a', 'b'] } })
})
