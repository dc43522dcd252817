import { createApp } from 'vue'
import { invoke } from './invoke'
import ScanView from './ScanView.vue'

/** Reads a QR or bar code with the camera, over the whole screen. */
export function scan(): Promise<{ result: string }> {
  return invoke('scan', undefined, async () => {
    const place = document.body.appendChild(document.createElement('div'))
    let close = () => {}
    try {
      return await new Promise<{ result: string }>((resolve, reject) => {
        const view = createApp(ScanView, { onFound: (result: string) => resolve({ result }), onFailed: reject })
        close = () => view.unmount()
        view.mount(place)
      })
    } finally {
      close()
      place.remove()
    }
  })
}
