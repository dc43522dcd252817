import { closePage, type Page } from '@/platform/shell'

/** The last reply of a picker. It is sent once, however often the user taps. */
export function replyAndLeave(page: Page, reply: () => void): void {
  if (page.isClosed) return
  closePage(page)
  reply()
}
