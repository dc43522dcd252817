const files = new Map<string, File | (() => Promise<File>)>()

/**
 * Gives the content a path for this run of the app. It serves as a picture's source, for uploading and for reading, and
 * ends with the file's name.
 */
export function makeTempPath(content: Blob, name: string): string {
  const file = new File([content], name, { type: content.type })
  const path = `${URL.createObjectURL(file)}#${encodeURIComponent(name)}`
  files.set(path, file)
  return path
}

/** The same for content that has an address already, and is too large to be read before somebody needs it. */
export function lendTempPath(address: string, name: string, read: () => Promise<Blob>): string {
  const path = `${address}#${encodeURIComponent(name)}`
  files.set(path, async () => {
    const content = await read()
    return new File([content], name, { type: content.type })
  })
  return path
}

/** The file's name as the user knows it */
export function nameOfPath(path: string): string {
  return decodeURIComponent(path.replace(/^.*#/, ''))
}

export async function fileOfPath(path: string): Promise<File> {
  const file = files.get(path)
  if (!file) throw new Error('文件已不存在')
  return typeof file === 'function' ? file() : file
}

export async function readAsDataURL(path: string): Promise<string> {
  const file = await fileOfPath(path)
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

export function freeTempPath(path: string): void {
  URL.revokeObjectURL(path.replace(/#.*/, ''))
  files.delete(path)
}
