import { warn } from '@/utils/log'

const written = new Set<string>()

/** Tells developers once that the page or component calling this is out of date. */
export function deprecatedAlert(message: string): void {
  if (written.has(message)) return
  written.add(message)
  warn(message)
}
