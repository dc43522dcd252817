/** Tells the developers. Silent in production. */
export function warn(text: string): void {
  if (import.meta.env.DEV) console.warn(text)
}
