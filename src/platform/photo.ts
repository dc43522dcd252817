import { orientationOf } from './exif'
import { fileOfPath } from './files'

const longestSide = 1920

/** Older engines ignore how the phone was held, on the screen and on a canvas. */
const drawsUpright = () => CSS.supports('image-orientation', 'from-image')

type Turn = readonly [a: number, b: number, c: number, d: number]
const asItIs: Turn = [1, 0, 0, 1]
/** The matrices that put photos upright, by their orientation */
const turns: Record<number, Turn | undefined> = {
  2: [-1, 0, 0, 1],
  3: [-1, 0, 0, -1],
  4: [1, 0, 0, -1],
  5: [0, 1, 1, 0],
  6: [0, 1, -1, 0],
  7: [0, -1, -1, 0],
  8: [0, -1, 1, 0],
}

/** Answers big photos as a JPEG of sensible size, the right way up; small ones and unreadable ones as they are. */
export async function shrinkPhoto(photo: File): Promise<File> {
  if (!drawsUpright()) return photo
  const address = URL.createObjectURL(photo)
  try {
    const image = await load(address)
    const scale = longestSide / Math.max(image.naturalWidth, image.naturalHeight)
    if (scale >= 1) return photo
    const jpeg = await asJPEG(draw(image, scale))
    return new File([jpeg], `${photo.name.replace(/\.\w+$/, '')}.jpg`, { type: jpeg.type })
  } catch {
    return photo
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** The source of a picture that is going to be drawn anew: every engine shows it the right way up. */
export async function uprightSource(path: string): Promise<string> {
  const turn = drawsUpright() ? undefined : turns[await orientationOf(await fileOfPath(path))]
  if (!turn) return path
  const image = await load(path)
  const scale = Math.min(1, longestSide / Math.max(image.naturalWidth, image.naturalHeight))
  return draw(image, scale, turn).toDataURL('image/jpeg', 0.9)
}

function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve(image)
    image.onerror = reject
    image.src = address
  })
}

function draw(image: HTMLImageElement, scale: number, [a, b, c, d] = asItIs): HTMLCanvasElement {
  const width = Math.round(image.naturalWidth * scale)
  const height = Math.round(image.naturalHeight * scale)
  const canvas = document.createElement('canvas')
  canvas.width = Math.abs(a * width + c * height)
  canvas.height = Math.abs(b * width + d * height)
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  // What the matrix puts beyond the left or upper edge comes back.
  context.setTransform(a, b, c, d, -Math.min(0, a * width, c * height), -Math.min(0, b * width, d * height))
  context.drawImage(image, 0, 0, width, height)
  return canvas
}

function asJPEG(canvas: HTMLCanvasElement): Promise<Blob> {
  return new Promise((resolve, reject) => {
    canvas.toBlob((jpeg) => (jpeg ? resolve(jpeg) : reject()), 'image/jpeg', 0.8)
  })
}
