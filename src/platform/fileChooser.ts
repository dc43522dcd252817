import { awaitChoice } from './awaitedChoice'

interface ChooserOptions {
  /** Kinds of files on offer, such as "image/*"; all when absent. */
  accept?: string
  multiple?: boolean
  /** Opens the camera at once and offers nothing else. */
  camera?: boolean
}

/** Milliseconds in which further taps may still reach the page, while the chooser opens. */
const openingTime = 1000
/** Milliseconds that a slow phone may take to hand over what was chosen. */
const deliveryTime = 2000

/** A web view that has no chooser switches such inputs off. */
export function canChooseFiles(): boolean {
  const input = Object.assign(document.createElement('input'), { type: 'file' })
  return input.type === 'file' && !input.disabled
}

/** Opens the phone's file chooser; must be called within a tap. Rejects without a message when the user cancels. */
export const chooseFiles = (options: ChooserOptions): Promise<File[]> => awaitChoice(openChooser(options))

async function openChooser({ accept = '', multiple = false, camera = false }: ChooserOptions): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  if (camera) input.setAttribute('capture', 'environment')
  // Outside the document the input could be cleaned up before it reports.
  document.body.append(input)
  const opened = Date.now()
  let onTouch = () => {}
  try {
    return await new Promise((resolve, reject) => {
      const cancel = () => reject(new Error())
      input.addEventListener('change', () => resolve(Array.from(input.files ?? [])))
      input.addEventListener('cancel', cancel)
      // Older engines never report a cancel. But the page feels no touch while the chooser is open.
      onTouch = () => {
        if (Date.now() - opened > openingTime) setTimeout(cancel, deliveryTime)
      }
      addEventListener('touchstart', onTouch)
      input.click()
    })
  } finally {
    removeEventListener('touchstart', onTouch)
    input.remove()
  }
}
