// Files of the phone as temporary paths. Their content comes from the web view's own server, never over the bridge.
import { Capacitor } from '@capacitor/core'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { lendTempPath } from '@/platform/files'
import { ignore, inTime } from './answers'

/** The system neither clears it nor copies it to a cloud. */
export const ownFolder = Directory.LibraryNoCloud

const uris = new Map<string, string>()

/** The phone's file behind a temporary path. What the app has drawn or made smaller has none. */
export const uriOf = (tempPath: string) => uris.get(tempPath)

/** Android names a video by its bare path, with all that the album allows in it. */
export const asURI = (place: string) =>
  place.startsWith('/') ? `file://${place.split('/').map(encodeURIComponent).join('/')}` : place

export const nameOf = (uri: string) => decodeURIComponent(uri.slice(uri.lastIndexOf('/') + 1))

export function tempPathOf(uri: string, name = nameOf(uri)): string {
  const path = lendTempPath(Capacitor.convertFileSrc(uri), name, () => readContent(uri))
  uris.set(path, uri)
  return path
}

export async function readContent(uri: string): Promise<Blob> {
  const response = await fetch(Capacitor.convertFileSrc(uri))
  // Not `ok`: iOS delivers videos without a status.
  if (response.status >= 400) throw new Error('文件已不存在')
  return response.blob()
}

export async function makeFolder(path: string, directory = ownFolder): Promise<void> {
  // It also refuses when the folder is there.
  await inTime(Filesystem.mkdir({ directory, path, recursive: true }).catch(ignore))
}

export async function namesIn(path: string): Promise<string[]> {
  await makeFolder(path)
  const { files } = await inTime(Filesystem.readdir({ directory: ownFolder, path }))
  return files.map(({ name }) => name)
}

/** Without what could lead into another folder or break an address, such as half an emoji at the cut */
export const safeName = (name: string) =>
  name
    .replace(/[/\\:*?"<>|#%\s]|^\.+/g, '_')
    .slice(-60)
    .replace(/[\ud800-\udfff]/gu, '') || 'file'
