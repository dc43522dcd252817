import { loading, nativeToast } from '@/platform/feedback'
import { getPlugin } from '@/platform/plugins'
import { warn } from '../log'

type Empty = null | undefined | ''

/** 0, false and empty lists are input. */
export function isEmptyInput(value: unknown): value is Empty {
  return value === undefined || value === null || value === ''
}

export function notEmptyInput<Value>(value: Value): value is Exclude<Value, Empty> {
  return !isEmptyInput(value)
}

/** Calls that overlap share one indicator, which stays until the last of them has hidden it. */
let loadingCount = 0
/** Counts how often the user has gone on without an answer. */
let leavings = 0
/** Set while a call begins that the user no longer waits for */
let isUnseen = false
export const isBegunUnseen = () => isUnseen

/** Answers how to hide it again, which does nothing a second time, nor once the user has gone on. */
export function showLoading(options?: Parameters<typeof loading.show>[0]): () => void {
  if (isUnseen) return () => {}
  loadingCount += 1
  loading.show(options)
  const own = leavings
  let isHidden = false
  return () => {
    if (isHidden || own !== leavings) return
    isHidden = true
    loadingCount -= 1
    if (loadingCount === 0) loading.hide()
  }
}

/** The user has left what the indicator stood for. */
export function leaveLoading(): void {
  leavings += 1
  loadingCount = 0
  loading.hide()
}

/**
 * For what takes several calls. The later ones are begun through the answered function: once the user has gone on, they
 * show no indicator, which would lie over another page.
 */
export function sameWait(): <Result>(call: () => Result) => Result {
  const own = isUnseen ? undefined : leavings
  return (call) => {
    const outer = isUnseen
    isUnseen = own !== leavings
    try {
      return call()
    } finally {
      isUnseen = outer
    }
  }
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
