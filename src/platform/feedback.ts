import { shallowReactive } from 'vue'
import { openPages, takeBackKey } from './shell'

export interface LoadingOptions {
  title?: string
  /** Keeps taps from what lies below */
  mask?: boolean
}

interface ToastStyle {
  color?: string
  background?: string
  align?: 'left' | 'center' | 'right'
  verticalAlign?: 'top' | 'center'
  /** A number counts milliseconds. */
  duration?: 'short' | 'long' | number
  size?: string
  /** A line in bold above the text */
  heading?: string
  /** A tick above the text */
  icon?: 'success'
}

export interface Popup {
  id: number
  kind: 'dialog' | 'actionSheet' | 'imagePreview'
  /** What the control is given, its events included */
  settings: Record<string, unknown>
  isOpen: boolean
  close(): void
}

/** What the user of the page in sight waits for, as one token */
export const waitInSight = () => openPages().slice(-1)[0]?.wait
/** All that is waited for. `wait` is that of the page on which it began: it lies over no other. */
export const masks = shallowReactive(new Set<LoadingOptions & { wait?: object }>())

/** What Feedback.vue draws. */
export const shown = shallowReactive({
  get loading() {
    return [...masks].filter(({ wait }) => wait === waitInSight()).pop()
  },
  toast: undefined as (ToastStyle & { text: string }) | undefined,
  popups: [] as readonly Popup[],
})

/** What a slow reader needs for one character, in milliseconds */
const readingTime = 100
let toastTimer: ReturnType<typeof setTimeout> | undefined

/** One short message above everything else. A newer one replaces it. */
export const nativeToast = {
  show(text: string, style: ToastStyle = {}): void {
    clearTimeout(toastTimer)
    shown.toast = { ...style, text }
    const { duration = 'short' } = style
    const shortest = typeof duration === 'number' ? duration : { short: 2000, long: 3500 }[duration]
    toastTimer = setTimeout(nativeToast.close, Math.max(shortest, text.length * readingTime))
  },
  close(): void {
    shown.toast = undefined
  },
}

export function plainToast(text: string): void {
  nativeToast.show(text)
}

interface DialogOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
}

/** Asks the user. The back key answers no. */
export function dialog(options: DialogOptions): Promise<{ confirm: boolean }> {
  return openPopup<{ confirm: boolean }>('dialog', { confirm: false }, (answer) => ({
    title: options.title,
    message: options.content,
    showCancelButton: options.showCancel ?? true,
    confirmButtonText: options.confirmText,
    cancelButtonText: options.cancelText,
    onConfirm: () => answer({ confirm: true }),
  }))
}

/** Answers the place of the chosen text, undefined when the user leaves without a choice. */
export function actionSheet(texts: string[]): Promise<number | undefined> {
  return openPopup<number | undefined>('actionSheet', undefined, (answer) => ({
    actions: texts.map((name) => ({ name })),
    cancelText: '取消',
    onSelect: (_action: unknown, index: number) => answer(index),
  }))
}

interface PreviewOptions {
  urls: string[]
  /** Place of the picture shown first */
  current?: number
  /** Swiping goes on from the last picture to the first. */
  loop?: boolean
  [further: string]: unknown
}

export function previewImage({ urls, current = 0, loop = false }: PreviewOptions): void {
  if (urls.length === 0) return
  void openPopup('imagePreview', undefined, () => ({
    images: urls,
    startPosition: current,
    loop,
    showIndex: urls.length > 1,
    overlayStyle: { background: '#000' },
  }))
}

let opened = 0

/** Opens a popup above all others. Closed in any other way than by an answer, it answers `otherwise`. */
function openPopup<Answer>(
  kind: Popup['kind'],
  otherwise: Answer,
  makeSettings: (answer: (value: Answer) => void) => Record<string, unknown>,
): Promise<Answer> {
  return new Promise((resolve) => {
    const answer = (value: Answer) => {
      popup.isOpen = false
      giveBackKey()
      resolve(value)
    }
    const popup: Popup = shallowReactive({
      id: ++opened,
      kind,
      settings: makeSettings(answer),
      isOpen: true,
      close: () => answer(otherwise),
    })
    const giveBackKey = takeBackKey(() => popup.close())
    shown.popups = [...shown.popups, popup]
  })
}

/** Takes a popup away that has faded out. */
export function forgetPopup(popup: Popup): void {
  shown.popups = shown.popups.filter((other) => other !== popup)
}

export function closePopups(): void {
  for (const popup of shown.popups) popup.close()
  shown.popups = []
}
