import { type LoadingOptions, masks, nativeToast } from '@/platform/feedback'
import { getPlugin } from '@/platform/plugins'
import { openPages } from '@/platform/shell'
import { warn } from '../log'
import { currentWait } from './callContext'

type Empty = null | undefined | ''

/** 0, false and empty lists are input. */
export function isEmptyInput(value: unknown): value is Empty {
  return value === undefined || value === null || value === ''
}

export function notEmptyInput<Value>(value: Value): value is Exclude<Value, Empty> {
  return !isEmptyInput(value)
}

/** Masks the page in sight, and no other: who leaves it and comes back finds it masked again. Answers how to end that. */
export function showLoading(options: LoadingOptions = {}): () => void {
  const mask = { ...options, wait: currentWait() }
  masks.add(mask)
  return () => void masks.delete(mask)
}

/** The user goes on on the same page without an answer, as from a dialog that is being written. */
export function leaveLoading(): void {
  const [page] = openPages().slice(-1)
  if (page) page.wait = {}
}

type ToastStyle = Parameters<typeof nativeToast.show>[1]

export function showToast(text: string, style: ToastStyle = showToast.styles.dark): void {
  showToast.execute(text, style)
}
showToast.styles = {
  dark: { color: '#ffffff', size: '16px', align: 'center', verticalAlign: 'center' },
  light: { background: 'rgba(0,0,0,0.3)', align: 'center', verticalAlign: 'center' },
  success: { icon: 'success', size: '16px', align: 'center' },
} satisfies Record<string, ToastStyle>
showToast.execute = (text: string, style: ToastStyle) => nativeToast.show(text, style)

export function hideToast(): void {
  nativeToast.close()
}

/** Never rejects: a failure resolves with nothing. */
export async function ignorePromiseReject<Value>(promise?: Promise<Value>): Promise<Value | undefined> {
  try {
    return await promise
  } catch {
    return undefined
  }
}

/** Numbers the starts of overlapping work, so that only the answer to the latest one counts. */
export function getSequencer() {
  let current = 0
  return {
    next() {
      current += 1
      return current
    },
    reset() {
      current = 0
    },
  }
}

export function getPluginByName(name: string): ReturnType<typeof getPlugin> {
  try {
    return getPlugin(name)
  } catch {
    return undefined
  }
}

/** Runs a function that a page may have received from its opener. */
export function execute<First, Second>(
  first: First,
  second: Second,
  callback?: (first: First, second: Second) => unknown,
): void {
  callback?.(first, second)
}

/** Answers a function that warns the developers the first time it is called. */
export function deprecatedAlert(message: string): () => void {
  let hasWarned = false
  return () => {
    if (!hasWarned) warn(message)
    hasWarned = true
  }
}
