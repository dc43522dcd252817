/** A text that takes time may be handed over before it is there: an iPhone allows copying only at once after a tap. */
export async function copyText(text: string | Promise<string>): Promise<void> {
  try {
    await (typeof text === 'string' ? navigator.clipboard.writeText(text) : copyLater(text))
  } catch {
    copySelected(await text)
  }
}

function copyLater(text: Promise<string>): Promise<void> {
  const content = text.then((known) => new Blob([known], { type: 'text/plain' }))
  return navigator.clipboard.write([new ClipboardItem({ 'text/plain': content })])
}

/** For web views that have no clipboard for pages, or refuse it. */
function copySelected(text: string): void {
  const field = document.body.appendChild(document.createElement('textarea'))
  field.value = text
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (!isCopied) throw new Error('The clipboard is closed')
}
