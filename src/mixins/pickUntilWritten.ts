import type { APIResult } from '@/api/createAPI'
import { holdPage, type Page, whenFree } from '@/platform/shell'

/**
 * Lets the user pick, and writes what they have picked. After a failure they are asked again, with all of it still
 * chosen: once they are back, if they have left the page meanwhile, and have answered what else they are asked there.
 * Answers whether it was written: not when they cancel or choose nothing.
 */
export async function pickUntilWritten<Choice>(
  page: Page | undefined,
  pick: (chosen?: Choice[]) => Promise<Choice[] | undefined>,
  write: (chosen: Choice[]) => Promise<APIResult<unknown> | undefined>,
): Promise<boolean> {
  let chosen: Choice[] | undefined
  for (;;) {
    chosen = await pick(chosen)
    if (!chosen?.length) return false
    const picked = chosen
    if (await holdPage(page, async () => (await write(picked))?.status.success)) return true
    if (page) await whenFree(page)
  }
}
