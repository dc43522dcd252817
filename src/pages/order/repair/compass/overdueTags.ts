/**
 * Which of the history's two tags is selected after a tap; the empty text is none. `selected` is what the taps have
 * left behind, and the filter popup may have put another status in force since.
 */
export function selectionAfterTap(tapped: string, selected: string, inForce = ''): string {
  return tapped === (inForce || selected) ? '' : tapped
}
