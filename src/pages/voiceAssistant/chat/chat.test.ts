import { expect, onTestFinished, test, vi } from 'vitest'
import * as storage from '@/platform/storage'
import { generateMessage, generateMessageFromRemote } from '../messages/message'
import { historyOf } from './history'
import { forget, recall, recallConversation, remember } from './memory'
import { useHoldGesture } from './useHoldGesture'

const question = generateMessage({ messageType: 'question' })
const answerTo = (text: string) => generateMessageFromRemote({ type: 'notice', historyFormat: { text } }, question)

test('the history is the last ten messages without hints, news and recordings, and each question once', () => {
  const spoken = generateMessage({ messageType: 'question', files: [{ name: 'voice', uri: 'blob:1' }] })
  const news = generateMessageFromRemote({ type: 'notice', historyFormat: { text: 'news' } })
  const list = [...[...'abababababc'].map(answerTo), spoken, generateMessage({ messageType: 'hint' }), news]
  const { historyMessages, historyQuestions } = historyOf(list, [{ text: 'a' }, { text: 'old' }])
  expect(historyMessages.map(({ messageType }) => messageType)).toEqual([...Array(9).fill('answer'), 'question'])
  expect(JSON.stringify(historyMessages)).not.toMatch(/blob:|messenger-item/)
  expect(historyQuestions.map(({ text }) => text)).toEqual(['old', 'c', 'b', 'a'])
})

test('where storage is short, the oldest messages give way to the chosen voice', () => {
  let stored = ''
  const write = vi.spyOn(storage, 'setStorage').mockImplementation((_key, value) => {
    if (JSON.stringify(value).includes('large')) throw new Error('full')
    stored = JSON.stringify(value)
  })
  onTestFinished(() => write.mockRestore())
  const { historyMessages } = historyOf(['first', 'large', 'last'].map(answerTo))
  remember({ voiceFlavor: '106', historyMessages })
  expect(JSON.parse(stored).state).toMatchObject({
    voiceFlavor: '106',
    historyMessages: [{ historyFormat: { text: 'last' } }],
  })
})

test('the next user of the phone reads neither the messages nor the questions, but keeps the voice', () => {
  const asked = { historyMessages: historyOf([answerTo('a')]).historyMessages, historyQuestions: [{ text: '工资' }] }
  remember({ staff: 'Li', voiceFlavor: '106', ...asked })
  expect(recallConversation('Li')).toMatchObject(asked)
  expect(JSON.stringify(recallConversation('Chen'))).not.toContain('工资')
  expect(recall()).toMatchObject({ staff: 'Chen', voiceFlavor: '106' })

  remember({ staff: 'Li', ...asked })
  forget()
  expect(recallConversation('Chen')).toEqual({})
})

test.each([
  [150, 0, false],
  [151, 0, true],
  [-49, 200, true],
  [-50, 200, false],
  [undefined, 200, false],
])('a finger that has risen %s px, with an offset of %i, cancels: %s', (rise, offset, isCanceled) => {
  const finger = (identifier: number, clientY: number) => [{ identifier, clientY }]
  const onEnd = vi.fn()
  const gesture = useHoldGesture(onEnd)
  gesture.begin({ changedTouches: finger(1, 700) }, offset)
  if (rise !== undefined) gesture.move({ touches: finger(1, 700 - rise) })

  gesture.begin({ changedTouches: finger(2, 0) })
  gesture.move({ touches: finger(2, 0) })
  gesture.lift({ changedTouches: finger(2, 0) })
  expect(onEnd).not.toHaveBeenCalled()

  gesture.lift({ changedTouches: finger(1, 0) })
  expect(onEnd.mock.calls).toEqual([[isCanceled]])
})
