import type { MovementKind, Relevancy } from '@/api/storage/movement'
import { servedSheets } from './linkWording'

/** Exactly the lists that a line of this kind has, the missing ones empty. */
export function heldLinks(kind: MovementKind, relevancy?: Relevancy | null): Relevancy {
  const { orderList = [], projectList = [] } = relevancy ?? {}
  const held: Relevancy = kind === 'delivery' ? {} : { orderList, projectList }
  for (const sheet of servedSheets[kind]) held[`${sheet}Info`] = { list: relevancy?.[`${sheet}Info`]?.list ?? [] }
  return held
}
