import type { APIResult } from '@/api/createAPI'

/**
 * Lets the user pick, and writes what they have picked. After a failure they are asked again, with all of it still
 * chosen. Answers whether it was written: not when they cancel or choose nothing.
 */
export async function pickUntilWritten<Choice>(
  pick: (chosen?: Choice[]) => Promise<Choice[] | undefined>,
  write: (chosen: Choice[]) => Promise<APIResult<unknown>>,
): Promise<boolean> {
  let chosen: Choice[] | undefined
  do {
    chosen = await pick(chosen)
    if (!chosen?.length) return false
  } while (!(await write(chosen)).status.success)
  return true
}
