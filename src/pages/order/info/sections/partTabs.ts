import type { Reference } from '@/api/createAPI'

export interface PartTab<Item> {
  id: string
  name: string
  items: Item[]
}

/** "全部", then the parts as they first appear. An item without a part is in no tab. */
export function partTabs<Item extends { part?: Reference }>(
  items: readonly Item[],
): [PartTab<Item>, ...PartTab<Item>[]] {
  const all: Item[] = []
  const parts = new Map<string, PartTab<Item>>()
  for (const item of items) {
    if (!item.part?.id) continue
    const tab = parts.get(item.part.id) ?? { id: item.part.id, name: item.part.str, items: [] }
    parts.set(tab.id, tab)
    tab.items.push(item)
    all.push(item)
  }
  return [{ id: '0', name: '全部', items: all }, ...parts.values()]
}
