interface ChooserOptions {
  /** Kinds of files on offer, such as "image/*"; all when absent. */
  accept?: string
  multiple?: boolean
  /** Opens the camera at once and offers nothing else. */
  camera?: boolean
}

/** Opens the phone's file chooser; must be called within a tap. Rejects without a message when the user cancels. */
export async function chooseFiles({ accept = '', multiple = false, camera = false }: ChooserOptions): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  if (camera) input.setAttribute('capture', 'environment')
  // Outside the document the input could be cleaned up before it reports.
  document.body.append(input)
  try {
    return await new Promise((resolve, reject) => {
      const cancel = () => reject(new Error())
      input.addEventListener('change', () => resolve(Array.from(input.files ?? [])))
      input.addEventListener('cancel', cancel)
      // Older engines never report a cancel. But the page feels no touch before the chooser is closed.
      addEventListener('touchstart', () => setTimeout(cancel, 1000), { once: true })
      input.click()
    })
  } finally {
    input.remove()
  }
}
