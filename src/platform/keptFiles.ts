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

/** What a private tab of an iPhone keeps: it refuses files, but not their content. */
interface Content {
  name: string
  type: string
  bytes: ArrayBuffer
}

let store: UseStore | undefined
const sources = new Map<string, string>()

async function reachStore(): Promise<UseStore> {
  store ??= createStore('quorvel-kept-files', 'files')
  const tooLate = new Promise((_resolve, reject) => setTimeout(reject, patience, new Error('No database')))
  await Promise.race([get('', store), tooLate])
  return store
}

/** Unread where the browser allows it, for a video may be larger than the memory. */
async function write(path: string, file: File): Promise<void> {
  const database = await reachStore()
  try {
    await set(path, file, database)
  } catch (error) {
    // A full phone has no room for the content either.
    if ((error as Error).name === 'QuotaExceededError') throw error
    const { name, type } = file
    await set(path, { name, type, bytes: await file.arrayBuffer() } satisfies Content, database)
  }
}

async function read(path: string): Promise<File | undefined> {
  const kept = await get<File | Content>(path, await reachStore())
  if (!kept || kept instanceof File) return kept
  return new File([kept.bytes], kept.name, { type: kept.type })
}

/** A browser keeps them in its database. The phone package puts the app's own folder in its place. */
export const keptFiles: KeptFiles = {
  async keep(tempPath) {
    // Else the browser may clear the database when the phone runs short of room.
    void navigator.storage?.persist?.().catch(() => {})
    const path = `kept:${Date.now()}-${crypto.getRandomValues(new Uint32Array(1))[0]}`
    await write(path, await fileOfPath(tempPath))
    return path
  },

  async open(path) {
    const file = await read(path)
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
