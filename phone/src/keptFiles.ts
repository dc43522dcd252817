import { Filesystem } from '@capacitor/filesystem'
import { freeTempPath, nameOfPath, readAsDataURL } from '@/platform/files'
import { keptFiles } from '@/platform/keptFiles'
import { ignore, inTime } from './answers'
import { ownFolder as directory, makeFolder, safeName, tempPathOf, uriOf } from './files'

const folder = 'kept'
/** Relative, for iOS moves the app's folder with each update. */
const keptPath = /^kept\/\d+-\d+-[^/\\]+$/
const noSuchFile = 'OS-PLUG-FILE-0008'
/** Milliseconds for a long video on a slow phone */
const copyTime = 60_000

const sources = new Map<string, string>()

/** The system copies its own files. Only photos and covers, which are small, are sent to it as text. */
async function write(tempPath: string, path: string): Promise<unknown> {
  const from = uriOf(tempPath)
  if (from) return inTime(Filesystem.copy({ from, to: path, toDirectory: directory }), copyTime)
  const [, data = ''] = (await readAsDataURL(tempPath)).split(';base64,')
  return inTime(Filesystem.writeFile({ directory, path, data }))
}

async function find(path: string) {
  try {
    return await inTime(Filesystem.stat({ directory, path }))
  } catch (error) {
    if ((error as { code?: string }).code === noSuchFile) return undefined
    throw error
  }
}

export function connectKeptFiles(): void {
  keptFiles.keep = async (tempPath) => {
    const random = crypto.getRandomValues(new Uint32Array(1))[0]
    const path = `${folder}/${Date.now()}-${random}-${safeName(nameOfPath(tempPath))}`
    await makeFolder(folder)
    try {
      await write(tempPath, path)
      return path
    } catch (error) {
      // Half a file only takes room.
      keptFiles.remove(path).catch(ignore)
      throw error
    }
  }

  keptFiles.open = async (path) => {
    const file = keptPath.test(path) ? await find(path) : undefined
    if (!file?.size) return undefined
    // Made safe again: some names were once cut in the middle of an emoji.
    sources.set(path, tempPathOf(file.uri, safeName(path.replace(/^kept\/\d+-\d+-/, ''))))
    return sources.get(path)
  }

  keptFiles.remove = async (path) => {
    if (!keptPath.test(path)) return
    const source = sources.get(path)
    if (source) freeTempPath(source)
    sources.delete(path)
    await inTime(Filesystem.deleteFile({ directory, path }))
  }
}
