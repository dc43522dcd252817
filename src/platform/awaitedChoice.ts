import { shallowReactive } from 'vue'
import { openPages, type Page } from './shell'

/** Each with the page on which the user chooses: a camera that never answers holds up no other. */
const awaited = shallowReactive(new Map<Promise<unknown>, Page | undefined>())

/** The user is choosing, or the phone hasn't handed over the choice yet: the page is in sight again before it does. */
export const isChoiceAwaited = () => [...awaited.values()].some((page) => page?.isInSight)

export function awaitChoice<Choice>(choice: Promise<Choice>): Promise<Choice> {
  awaited.set(choice, openPages().at(-1))
  // Whoever has asked for it begins to send it first.
  const end = () => setTimeout(() => awaited.delete(choice))
  choice.then(end, end)
  return choice
}
