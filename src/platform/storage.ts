/** Small texts and plain data that outlast the run. Only writing may throw, for instance when storage is full. */
const prefix = 'quorvel/'

export function getStorage(key: string): unknown {
  try {
    const text = localStorage.getItem(prefix + key)
    return text === null ? undefined : JSON.parse(text)
  } catch {
    // Damaged, or the phone has switched its storage off.
    return undefined
  }
}

export function setStorage(key: string, value: unknown): void {
  localStorage.setItem(prefix + key, JSON.stringify(value))
}

export function removeStorage(key: string): void {
  try {
    localStorage.removeItem(prefix + key)
  } catch {
    // Without a storage there is nothing to remove.
  }
}

export function storageKeys(): string[] {
  return Object.keys(localStorage)
    .filter((key) => key.startsWith(prefix))
    .map((key) => key.slice(prefix.length))
}
