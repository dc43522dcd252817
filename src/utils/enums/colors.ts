/**
 * The named colours. `hex` fills a mark; `textHex` is for letters, and dark enough to be read in the sun on the page
 * and on a tag. A tag lies on the light edition of its colour, or on gray.
 */
export const Colors = {
  red: { hex: 'f56c6c', textHex: 'c92a2a' },
  yellow: { hex: 'f9ae3d', textHex: '946200' },
  green: { hex: '5ac725', textHex: '1b7f3b' },
  blue: { hex: '3c9cff', textHex: '1565d8' },
  gray: { hex: 'f0f0f0', textHex: '5a6474' },
  black: { hex: '333333', textHex: '333333' },
  white: { hex: 'ffffff', textHex: 'ffffff' },
  orange: { hex: 'f37b1d', textHex: 'a84b00' },
  olive: { hex: '8dc63f', textHex: '5c6f12' },
  cyan: { hex: '1cbbb4', textHex: '07707d' },
  purple: { hex: '6739b6', textHex: '6739b6' },
  mauve: { hex: '9c26b0', textHex: '9024a3' },
  pink: { hex: 'e03997', textHex: 'ad1a6d' },
  brown: { hex: 'a5673f', textHex: '80512f' },
  grey: { hex: '8799a3', textHex: '55656e' },
  redLight: { hex: 'fef0f0', textHex: 'c92a2a' },
  yellowLight: { hex: 'fdf6ec', textHex: '946200' },
  greenLight: { hex: 'f5fff0', textHex: '1b7f3b' },
  blueLight: { hex: 'ecf5ff', textHex: '1565d8' },
  orangeLight: { hex: 'fde6d2', textHex: 'a84b00' },
  oliveLight: { hex: 'e8f4d9', textHex: '5c6f12' },
  cyanLight: { hex: 'd2f1f0', textHex: '07707d' },
  purpleLight: { hex: 'e1d7f0', textHex: '6739b6' },
  mauveLight: { hex: 'ebd4ef', textHex: '9024a3' },
  pinkLight: { hex: 'f9d7ea', textHex: 'ad1a6d' },
  brownLight: { hex: 'ede1d9', textHex: '80512f' },
  greyLight: { hex: 'e7ebed', textHex: '55656e' },
} as const

/** White and the light editions are grounds only. */
export type ColorName = Exclude<keyof typeof Colors, 'white' | `${string}Light`>

/** How a table names a colour: by itself, or as the class of a text or a badge. */
export type ColorClass = ColorName | `${'text' | 'bg'}-${ColorName}`

/** A coloured word */
export interface Tag {
  str: string
  class?: ColorClass
}

/**
 * The build adds these to the app's styles: for each name `--color-red`, and the classes `text-red` (letters),
 * `tag-red` (letters on a light ground), `bg-red` (white letters on a badge) and `mark-red` (a dot or a bar).
 */
export function colorStyles(): string {
  const grounds: Record<string, { hex: string } | undefined> = Colors
  return Object.entries(Colors)
    .filter(([name]) => name !== 'white' && !name.endsWith('Light'))
    .map(
      ([name, { hex, textHex }]) => `
        :root { --color-${name}: #${textHex} }
        .text-${name} { color: #${textHex} }
        .tag-${name} { color: #${textHex}; background: #${(grounds[`${name}Light`] ?? Colors.gray).hex} }
        .bg-${name} { color: #fff; background: #${textHex} }
        .mark-${name} { background: #${hex} }`,
    )
    .join('')
}
