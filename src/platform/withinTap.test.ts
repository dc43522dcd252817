// An iPhone allows some things only while a tap is being handled.
import { expect, test, vi } from 'vitest'
import { copyText } from './clipboard'
import { speech } from './speech'

test('a text that is still being made is copied at once', async () => {
  const content: Promise<Blob>[] = []
  vi.stubGlobal(
    'ClipboardItem',
    class {
      constructor(parts: Record<string, Promise<Blob>>) {
        content.push(...Object.values(parts))
      }
    },
  )
  const write = vi.spyOn(navigator.clipboard, 'write').mockResolvedValue()
  let finish = (_text: string) => {}
  const copying = copyText(
    new Promise((resolve) => {
      finish = resolve
    }),
  )
  expect(write).toHaveBeenCalledOnce()
  finish('report')
  await copying
  expect(await (await content[0])?.text()).toBe('report')
})

test('the first tap lets all later answers speak', () => {
  const speak = vi.fn()
  vi.stubGlobal('speechSynthesis', { speak, getVoices: () => [] })
  vi.stubGlobal('SpeechSynthesisUtterance', class {})
  speech.synthesizer()
  expect(speak).not.toHaveBeenCalled()
  for (let taps = 0; taps < 2; taps++) document.body.click()
  expect(speak).toHaveBeenCalledOnce()
})
