const letter = 14
const height = 26
/** From the position to the label, past the pin */
const distance = 16

/** The picture of a marker that shows words on a white ground, to the right of its position. */
export function mapLabel(text: string) {
  const box = (text.length + 1) * letter
  const width = 2 * (distance + box)
  const words = text.replace(/[&<]/g, (sign) => `&#${sign.charCodeAt(0)};`)
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect x="${width - box}" width="${box}" height="${height}" rx="4" fill="#fff"/>
    <text x="${width - box / 2}" y="18" font-size="${letter}" font-family="sans-serif" text-anchor="middle">${words}</text>
  </svg>`
  return { icon: `data:image/svg+xml,${encodeURIComponent(picture)}`, width, height }
}
