/** Small texts and plain data that outlast the run. Reading and writing may throw, for instance when storage is full. */
const prefix = 'quorvel/'

export function getStorage(key: string): unknown {
  const text = localStorage.getItem(prefix + key)
  if (text === null) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

export function setStorage(key: string, value: unknown): void {
  localStorage.setItem(prefix + key, JSON.stringify(value))
}

export function removeStorage(key: string): void {
  localStorage.removeItem(prefix + key)
}

export function storageKeys(): string[] {
  return Object.keys(localStorage)
    .filter((key) => key.startsWith(prefix))
    .map((key) => key.slice(prefix.length))
}
