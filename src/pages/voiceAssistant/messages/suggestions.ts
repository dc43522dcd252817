const offered = 5

function sample<Item>(items: readonly Item[], count: number): Item[] {
  const rest = [...items]
  return Array.from({ length: Math.min(count, rest.length) }).flatMap(() =>
    rest.splice(Math.floor(Math.random() * rest.length), 1),
  )
}

/** Five at random: the user's own earlier questions first, with room for two of the server's. */
export function pickSuggestions<Item>(history: readonly Item[] = [], recommends: readonly Item[] = []): Item[] {
  const own = sample(history, offered - Math.min(recommends.length, 2))
  return [...own, ...sample(recommends, offered - own.length)]
}
