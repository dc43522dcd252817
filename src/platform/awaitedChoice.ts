import { shallowReactive } from 'vue'

const awaited = shallowReactive(new Set<Promise<unknown>>())

/** The user is choosing, or the phone hasn't handed over the choice yet: the page is in sight again before it does. */
export const isChoiceAwaited = () => awaited.size > 0

export function awaitChoice<Choice>(choice: Promise<Choice>): Promise<Choice> {
  awaited.add(choice)
  // Whoever has asked for it begins to send it first.
  const end = () => setTimeout(() => awaited.delete(choice))
  choice.then(end, end)
  return choice
}
