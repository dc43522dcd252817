import { nextTick, ref } from 'vue'

/** Pixels of the page that the on-screen keyboard lies over. Most browsers make the page smaller instead. */
export const keyboardHeight = ref(0)

/** Keeps the field being typed in above the on-screen keyboard. */
export function followKeyboard(): void {
  const view = window.visualViewport
  let height = innerHeight
  async function onResize() {
    const visible = view ? view.height * view.scale : innerHeight
    const isSmaller = visible < height
    height = visible
    keyboardHeight.value = Math.max(0, Math.round(document.documentElement.clientHeight - visible))
    await nextTick()
    if (keyboardHeight.value) scrollTo(0, 0)
    if (isSmaller) showField()
  }
  ;(view ?? window).addEventListener('resize', onResize)
}

function showField(): void {
  const field = document.activeElement
  if (field?.matches('input, textarea, [contenteditable]')) field.scrollIntoView({ block: 'nearest' })
}
