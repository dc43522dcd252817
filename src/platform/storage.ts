/** Small texts and plain data that outlast the run. Only writing may throw, for instance when storage is full. */
const prefix = 'quorvel/'

/** Where the texts lie. The phone package puts the app's own files in the place of the browser's storage. */
export const shelf = {
  read: (name: string) => localStorage.getItem(name),
  write: (name: string, text: string) => localStorage.setItem(name, text),
  remove: (name: string) => localStorage.removeItem(name),
  names: () => Object.keys(localStorage),
}

export function getStorage(key: string): unknown {
  try {
    const text = shelf.read(prefix + key)
    return text === null ? undefined : JSON.parse(text)
  } catch {
    // Damaged, or the phone has switched its storage off.
    return undefined
  }
}

export function setStorage(key: string, value: unknown): void {
  shelf.write(prefix + key, JSON.stringify(value))
}

export function removeStorage(key: string): void {
  try {
    shelf.remove(prefix + key)
  } catch {
    // Without a storage there is nothing to remove.
  }
}

export function storageKeys(): string[] {
  return shelf
    .names()
    .filter((key) => key.startsWith(prefix))
    .map((key) => key.slice(prefix.length))
}
