import { nextTick } from 'vue'

/** Scrolls to a part of the screen. Whatever hides it hears `reveal` and opens. */
export async function bringIntoSight(part?: HTMLElement | null): Promise<void> {
  part?.dispatchEvent(new Event('reveal', { bubbles: true }))
  await nextTick()
  part?.scrollIntoView({ block: 'center' })
}
