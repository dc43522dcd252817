// What the system fetches into a file and hands to another app: updates and documents.
import type { PluginListenerHandle } from '@capacitor/core'
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { FileOpener } from '@capacitor-community/file-opener'
import { settings } from '@/config/settings'
import { foreignPages } from '@/platform/foreignPages'
import { downloader, type TransferConfig } from '@/platform/http'
import { installer } from '@/platform/installer'
import { documentFormat } from '@/utils/helpers/file'
import { ignore, inTime, stopListening, untilReturn } from './answers'
import { makeFolder, safeName, tempPathOf, uriOf } from './files'

const directory = Directory.Cache
const folder = 'downloads'

/** Gives up when nothing has moved for the whole time limit. */
function transfer(url: string, path: string, { request, onProgress }: TransferConfig): Promise<unknown> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let listening: Promise<PluginListenerHandle>
  return new Promise((resolve, reject) => {
    const restartTimer = () => {
      clearTimeout(timer)
      timer = setTimeout(reject, request?.timeout ?? settings.timeouts.download, new Error('timeout'))
    }
    listening = FileTransfer.addListener('progress', (progress) => {
      if (progress.url !== url) return
      restartTimer()
      if (progress.contentLength > 0) onProgress?.(progress.bytes / progress.contentLength)
    })
    restartTimer()
    FileTransfer.downloadFile({ url, path, headers: request?.header, progress: true }).then(resolve, reject)
  }).finally(() => {
    clearTimeout(timer)
    stopListening(listening)
  })
}

/** Answers the file. The transfer sees no Chinese, neither in the address nor in the name: iOS before 17 takes none. */
async function fetchFile(address: string, name: string, config: TransferConfig = {}): Promise<string> {
  // A folder of its own: a transfer that was given up may still be writing.
  const place = `${folder}/${Date.now()}`
  const [from, to] = [`${place}/transfer.part`, `${place}/${safeName(name)}`]
  const uriAt = async (path: string) => (await inTime(Filesystem.getUri({ directory, path }))).uri
  await makeFolder(place, directory)
  await transfer(new URL(address).href, await uriAt(from), config)
  await inTime(Filesystem.rename({ directory, from, to }))
  return uriAt(to)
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
    if (!filePath) return
    const opening = inTime(FileOpener.open({ filePath, contentType: 'application/vnd.android.package-archive' }))
    // The system answers as soon as it asks the user. Whoever comes back from its question has declined.
    await untilReturn(opening.then(() => new Promise<void>(() => {})))
  }

  // iOS and old Android web views show the bridge to every frame, so no foreign script may run in one.
  foreignPages.sandbox = 'allow-popups'
  foreignPages.openDocument = async (address, name) => {
    const format = documentFormat(address)
    if (!format) throw new Error('Not a document')
    // Phones open a file by its ending, old ones by small letters only. Neither the name nor the rest of the address may
    // make a package of it.
    const stem = name.toLowerCase().endsWith(`.${format}`) ? name.slice(0, -format.length - 1) : name
    const filePath = await fetchFile(address, `${safeName(stem)}.${format}`)
    // No time limit: iOS answers when the user has finished reading.
    await FileOpener.open({ filePath })
  }
}
