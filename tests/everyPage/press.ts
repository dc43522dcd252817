import type { Locator } from 'playwright-core'
import type { Tap } from './ways'

/** Earlier answers are hidden, so that the next tap finds the link of this one. */
async function ask(top: Locator, question: string): Promise<void> {
  const app = top.page()
  const keyboard = top.getByRole('button', { name: '文字输入' })
  if (await keyboard.count()) await keyboard.dispatchEvent('click')
  await app.locator('[id^=voiceAssistant-messenger-item]').evaluateAll((messages) => {
    for (const { style } of messages) style.display = 'none'
  })
  await app.getByPlaceholder('点击此处输入内容').fill(question)
  await app.keyboard.press('Enter')
}

/** Takes one step of a way, on the page that is on top or in a dialog. */
export async function press(top: Locator, tap: Tap): Promise<void> {
  if (typeof tap === 'object' && 'ask' in tap) return ask(top, tap.ask)
  const within = top.or(top.page().getByRole('dialog'))
  const found =
    typeof tap === 'object' && 'first' in tap
      ? within.locator(tap.first)
      : within.getByText(tap, { exact: true }).or(within.getByLabel(tap, { exact: true }))
  await found.filter({ visible: true }).first().dispatchEvent('click')
}
