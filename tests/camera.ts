import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'

// By itself the module would ask a public address.
const writer = await readFile('node_modules/zxing-wasm/dist/writer/zxing_writer.wasm')
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(writer).buffer } })

/** Lets the phone's camera look at a code with this text. */
export async function holdCameraOver(app: Page, text: string): Promise<void> {
  const { svg } = await writeBarcode(text, { format: 'QRCode', scale: 8 })
  await app.evaluate(async (picture) => {
    const image = new Image()
    image.src = `data:image/svg+xml,${encodeURIComponent(picture)}`
    await image.decode()
    const canvas = document.createElement('canvas')
    Object.assign(canvas, { width: 640, height: 480 })
    const context = canvas.getContext('2d')!
    context.fillRect(0, 0, 640, 480)
    setInterval(() => context.drawImage(image, 170, 90, 300, 300), 50)
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
  }, svg)
}
