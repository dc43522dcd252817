import { store } from '../uploads'

const drawn = new Map<string, { url: string }>()

/** Stands for the photo of a part: a wheel, in a colour of the name's own. */
export function pictureOf(name: string): { url: string } {
  const hue = [...name].reduce((total, letter) => total + letter.charCodeAt(0), 0) % 360
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="600" height="600">
    <rect width="100" height="100" fill="hsl(${hue},35%,88%)"/>
    <g fill="none" stroke="hsl(${hue},30%,45%)">
      <circle cx="50" cy="50" r="25" stroke-width="9" stroke-dasharray="${4 + (hue % 9)} 5"/>
      <circle cx="50" cy="50" r="16" stroke-width="13"/>
    </g>
  </svg>`
  const picture = drawn.get(name) ?? { url: store(new File([drawing], 'part.svg', { type: 'image/svg+xml' })).url }
  drawn.set(name, picture)
  return picture
}
