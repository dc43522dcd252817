import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chooseFiles } from './fileChooser'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const touch = () => dispatchEvent(new Event('touchstart'))
const openInput = () => document.querySelector('input')!

test('the second half of a double tap does not lose what is chosen', async () => {
  const chosen = chooseFiles({ accept: 'image/*' })
  await vi.advanceTimersByTimeAsync(100)
  touch()
  await vi.advanceTimersByTimeAsync(10_000)
  const photo = new File(['photo'], 'a.jpg')
  Object.defineProperty(openInput(), 'files', { value: [photo] })
  openInput().dispatchEvent(new Event('change'))
  expect(await chosen).toEqual([photo])
  expect(openInput()).toBeNull()
})

test('where no cancel is reported, a touch of the page tells of it', async () => {
  const outcome = vi.fn()
  chooseFiles({}).catch(outcome)
  await vi.advanceTimersByTimeAsync(5000)
  expect(outcome).not.toHaveBeenCalled()
  touch()
  await vi.advanceTimersByTimeAsync(5000)
  expect(outcome).toHaveBeenCalledOnce()
})
