import type { BarcodeDetector, BarcodeFormat } from 'barcode-detector/ponyfill'
import wasmAddress from 'zxing-wasm/reader/zxing_reader.wasm?url'

type Detector = typeof BarcodeDetector

const formats: BarcodeFormat[] = ['qr_code', 'data_matrix', 'code_128', 'code_39', 'ean_13', 'ean_8', 'upc_a', 'itf']

/** Reads the QR or bar code that a film shows at the moment, if there is one. */
export async function createCodeReader(): Promise<(film: HTMLVideoElement) => Promise<string | undefined>> {
  const Detector = (await findDetector()) ?? (await loadDetector())
  const detector = new Detector({ formats })
  return async (film) => (await detector.detect(film))[0]?.rawValue
}

/** The engine's own detector. On phones without the maker's services it is there, but knows no format. */
async function findDetector(): Promise<Detector | undefined> {
  const { BarcodeDetector } = window as { BarcodeDetector?: Detector }
  const known = (await BarcodeDetector?.getSupportedFormats()) ?? []
  return known.includes('qr_code') ? BarcodeDetector : undefined
}

async function loadDetector(): Promise<Detector> {
  // It describes the place of a code with one, and Chrome has none before 61. Only the text matters here.
  window.DOMRectReadOnly ??= Object as never
  const { BarcodeDetector, prepareZXingModule } = await import('barcode-detector/ponyfill')
  // Served with the app: by itself the module would ask a public address.
  await prepareZXingModule({ overrides: { locateFile: () => wasmAddress }, fireImmediately: true })
  return BarcodeDetector
}
