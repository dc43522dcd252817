// What the system fetches into a file and hands to another app: updates and documents.
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { FileOpener } from '@capacitor-community/file-opener'
import { settings } from '@/config/settings'
import { foreignPages } from '@/platform/foreignPages'
import { downloader, type TransferConfig } from '@/platform/http'
import { installer } from '@/platform/installer'
import { ignore, inTime } from './answers'
import { makeFolder, safeName, tempPathOf, uriOf } from './files'

const directory = Directory.Cache
const folder = 'downloads'

/** Answers the file. Gives up when nothing has moved for the whole time limit. */
async function fetchFile(url: string, name: string, { request, onProgress }: TransferConfig = {}): Promise<string> {
  const timeout = request?.timeout ?? settings.timeouts.download
  // A folder of its own: a transfer that was given up may still be writing.
  const place = `${folder}/${Date.now()}`
  await makeFolder(place, directory)
  const { uri } = await inTime(Filesystem.getUri({ directory, path: `${place}/${safeName(name)}` }))

  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const restartTimer = () => {
      clearTimeout(timer)
      timer = setTimeout(() => end(() => reject(new Error('timeout'))), timeout)
    }
    const listening = FileTransfer.addListener('progress', (progress) => {
      if (progress.url !== url) return
      restartTimer()
      if (progress.contentLength > 0) onProgress?.(progress.bytes / progress.contentLength)
    })
    const end = (settle: () => void) => {
      clearTimeout(timer)
      listening.then((listener) => listener.remove()).catch(ignore)
      settle()
    }
    restartTimer()
    FileTransfer.downloadFile({ url, path: uri, headers: request?.header, progress: true }).then(
      () => end(() => resolve(uri)),
      (error) => end(() => reject(error)),
    )
  })
}

export function connectDownloads(): void {
  // What the last run has fetched has served.
  Filesystem.rmdir({ directory, path: folder, recursive: true }).catch(ignore)

  downloader.fetch = (address, name, config) =>
    fetchFile(address, name, config).then(
      (uri) => ({ statusCode: 200, data: tempPathOf(uri, name) }),
      ({ message }: Error) => ({ statusCode: 0, failure: message === 'timeout' ? 'timeout' : 'undefined' }),
    )

  installer.install = async (path) => {
    const filePath = uriOf(path)
    if (!filePath) return false
    await inTime(FileOpener.open({ filePath, contentType: 'application/vnd.android.package-archive' }))
    return true
  }

  // iOS and old Android web views show the bridge to every frame, so no foreign script may run in one.
  foreignPages.sandbox = 'allow-popups'
  foreignPages.openDocument = async (address, name) => {
    // The kind of file is the one that the app has checked: a name could make a package of it.
    const ending = /\.\w+$/.exec(new URL(address).pathname)?.[0] ?? '.txt'
    const filePath = await fetchFile(address, name.endsWith(ending) ? name : name + ending)
    await inTime(FileOpener.open({ filePath }))
  }
}
