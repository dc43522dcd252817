import { expect, test, vi } from 'vitest'
import { bus } from './bus'

test('a listener that leaves or joins during an event does so from that moment on', () => {
  const heard: string[] = []
  const second = () => heard.push('second')
  const late = () => heard.push('late')
  const first = () => {
    heard.push('first')
    bus.off('saved', second)
    bus.on('saved', late)
  }
  bus.on('saved', first)
  bus.on('saved', second)
  bus.on('saved', () => heard.push('third'))

  bus.emit('saved')
  expect(heard).toEqual(['first', 'third'])
  bus.off('saved', first)
  bus.emit('saved')
  expect(heard).toEqual(['first', 'third', 'third', 'late'])
})

test('a listener for one event hears it once, also when it sends the event again', () => {
  const listener = vi.fn(() => bus.emit('opened', 2))
  bus.once('opened', listener)
  bus.emit('other', 0)
  bus.emit('opened', 1)
  bus.emit('opened', 3)
  expect(listener.mock.calls).toEqual([[1]])
})

test('a listener that throws is logged, and stops neither the later ones nor the sender', () => {
  const logged = vi.fn()
  vi.stubGlobal('reportError', logged)
  const fault = new Error('fault')
  const later = vi.fn()
  bus.on('changed', () => {
    throw fault
  })
  bus.on('changed', later)
  bus.emit('changed', 1)
  expect([later.mock.calls, logged.mock.calls]).toEqual([[[1]], [[fault]]])
})
