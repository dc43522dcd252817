import { createStore, del, get, set, type UseStore } from 'idb-keyval'
import { fileOfPath, freeTempPath, makeTempPath } from './files'

/** Files that outlast the run. Their paths never begin with "/", and stay right after an update of the app. */
interface KeptFiles {
  /** Copies a temporary file. Rejects when it can't, as when the storage is full. */
  keep(tempPath: string): Promise<string>
  /** A source for pictures, players and uploads in this run. None when the file is gone or empty. */
  open(path: string): Promise<string | undefined>
  /** Removes only what `keep` has made, whatever the path names. */
  remove(path: string): Promise<void>
}

/** Milliseconds. The database of some phones never answers. */
const patience = 5000

let store: UseStore | undefined
const sources = new Map<string, string>()

async function reachStore(): Promise<UseStore> {
  store ??= createStore('quorvel-kept-files', 'files')
  const tooLate = new Promise((_resolve, reject) => setTimeout(reject, patience, new Error('No database')))
  await Promise.race([get('', store), tooLate])
  return store
}

/** A browser keeps them in its database, unread. The phone package puts the app's own folder in its place. */
export const keptFiles: KeptFiles = {
  async keep(tempPath) {
    // Else the browser may clear the database when the phone runs short of room.
    void navigator.storage?.persist?.().catch(() => {})
    const path = `kept:${Date.now()}-${crypto.getRandomValues(new Uint32Array(1))[0]}`
    await set(path, await fileOfPath(tempPath), await reachStore())
    return path
  },

  async open(path) {
    const file = await get<File>(path, await reachStore())
    if (!file?.size) return undefined
    if (!sources.has(path)) sources.set(path, makeTempPath(file, file.name))
    return sources.get(path)
  },

  async remove(path) {
    await del(path, await reachStore())
    const source = sources.get(path)
    if (source) freeTempPath(source)
    sources.delete(path)
  },
}
