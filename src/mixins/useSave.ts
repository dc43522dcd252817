import type { APIResult } from '@/api/createAPI'
import { closePage, usePage } from '@/platform/shell'
import { useAction } from './useAction'

/** Saves what a form edits. After a success the form closes and tells its opener; otherwise all stays as typed. */
export function useSave(
  // biome-ignore lint/suspicious/noConfusingVoidType: a failed check shows its toast and answers nothing
  write: () => Promise<APIResult<unknown> | undefined | void>,
  reply = 'submitted',
): () => Promise<void> {
  const page = usePage()
  return useAction(async () => {
    const result = await write()
    if (!result?.status.success) return
    closePage(page)
    page.channel.emit(reply)
  })
}
