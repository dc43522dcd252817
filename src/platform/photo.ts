const longestSide = 1920

/** Answers big photos as a JPEG of sensible size, the right way up; small ones and unreadable ones as they are. */
export async function shrinkPhoto(photo: File): Promise<File> {
  // Older engines ignore how the phone was held and would turn the photo.
  if (!CSS.supports('image-orientation', 'from-image')) return photo
  const address = URL.createObjectURL(photo)
  try {
    const image = await load(address)
    const scale = longestSide / Math.max(image.naturalWidth, image.naturalHeight)
    if (scale >= 1) return photo
    const jpeg = await draw(image, scale)
    return new File([jpeg], `${photo.name.replace(/\.\w+$/, '')}.jpg`, { type: jpeg.type })
  } catch {
    return photo
  } finally {
    URL.revokeObjectURL(address)
  }
}

function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve(image)
    image.onerror = reject
    image.src = address
  })
}

function draw(image: HTMLImageElement, scale: number): Promise<Blob> {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(image.naturalWidth * scale)
  canvas.height = Math.round(image.naturalHeight * scale)
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  return new Promise((resolve, reject) => {
    canvas.toBlob((jpeg) => (jpeg ? resolve(jpeg) : reject()), 'image/jpeg', 0.8)
  })
}
