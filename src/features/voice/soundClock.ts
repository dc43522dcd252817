/** How long a sound is, or has run: 01:05 */
export function soundClock(seconds: number): string {
  return [Math.floor(seconds / 60), Math.floor(seconds % 60)].map((part) => String(part).padStart(2, '0')).join(':')
}
