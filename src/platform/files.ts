const files = new Map<string, File>()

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

/** The file's name as the user knows it */
export function nameOfPath(path: string): string {
  return decodeURIComponent(path.replace(/^.*#/, ''))
}

export async function fileOfPath(path: string): Promise<File> {
  const file = files.get(path)
  if (!file) throw new Error('文件已不存在')
  return file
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
