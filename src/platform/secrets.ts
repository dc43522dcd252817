import { get, set } from 'idb-keyval'
import { getStorage, removeStorage, setStorage } from './storage'

interface Sealed {
  iv: number[]
  data: number[]
}

/** The texts as they are now. The sealed ones in storage are for the next run. */
const texts = new Map<string, string>()

/** Empty when there is none, or none that can be read. */
export async function readSecret(name: string): Promise<string> {
  const text = texts.get(name)
  if (text !== undefined) return text
  const sealed = getStorage(storageKey(name))
  if (!sealed) return ''
  // The database of some phones never answers, and the app waits for this text before it starts.
  const tooLate = new Promise<string>((resolve) => setTimeout(resolve, 3000, ''))
  return Promise.race([unseal(sealed as Sealed), tooLate]).catch(() => '')
}

export async function writeSecret(name: string, text: string): Promise<void> {
  // The stored one may be another person's: it must not outlive a write that fails or never ends.
  removeStorage(storageKey(name))
  texts.set(name, text)
  try {
    const sealed = await seal(text)
    if (texts.get(name) === text) setStorage(storageKey(name), sealed)
  } catch {
    // Without encryption (an app served over plain http has none) or space, the text lives as long as this run.
  }
}

export function removeSecret(name: string): void {
  texts.delete(name)
  removeStorage(storageKey(name))
}

function storageKey(name: string): string {
  return `secrets/${name}`
}

async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await getKey(), new TextEncoder().encode(text))
  return { iv: Array.from(iv), data: Array.from(new Uint8Array(data)) }
}

async function unseal({ iv, data }: Sealed): Promise<string> {
  const algorithm = { name: 'AES-GCM', iv: new Uint8Array(iv) }
  return new TextDecoder().decode(await crypto.subtle.decrypt(algorithm, await getKey(), new Uint8Array(data)))
}

let key: Promise<CryptoKey> | undefined

function getKey(): Promise<CryptoKey> {
  key ??= loadKey()
  return key
}

/** The key can be used but not read, not even by this app. */
async function loadKey(): Promise<CryptoKey> {
  const kept = await get<CryptoKey>('secretsKey')
  if (kept) return kept
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await set('secretsKey', made)
  return made
}
