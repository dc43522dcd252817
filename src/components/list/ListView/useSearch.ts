import { getCurrentScope, onScopeDispose, shallowReactive } from 'vue'

export interface SearchOptions<Field extends string = string> {
  /** The request field that carries the text. It wins over a filter item of that name. */
  field: Field
  placeholder: string
  /** When the list loads: a moment after the last letter, or with "搜索". The keyboard's search key does it for both. */
  by: 'typing' | 'button'
  /** The `prop` of the filter item that shows the same text */
  mirror?: Field
  /** The filter opens by a button "高级搜索" beside the box. */
  advanced?: boolean
  /** An empty text is not sent. */
  omitsEmpty?: boolean
}

export interface Search extends Readonly<SearchOptions> {
  /** A text that the page puts here starts no search. */
  text: string
  /** Takes what the user has typed. */
  type(text: string): void
  submit(): void
}

const typingPause = 250

export function useSearch(options: SearchOptions, submit: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The text is on its way: no search has to follow. */
  const settle = () => clearTimeout(timer)
  if (getCurrentScope()) onScopeDispose(settle)

  const search = shallowReactive({
    ...options,
    text: '',
    type(text: string) {
      search.text = text
      settle()
      if (options.by === 'typing') timer = setTimeout(submit, typingPause)
    },
    submit,
    settle,
    request: (): object => (search.text || !options.omitsEmpty ? { [options.field]: search.text } : {}),
  })
  return search
}
