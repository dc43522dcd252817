import type { MovementKind } from '@/api/storage/movement'
import { broadcast, globalEventHandler } from '@/mixins/globalEventHandler'

/** A new document has no id. */
export function tellMovementUpdate(kind: MovementKind, id: string | null): void {
  broadcast(`storage_${kind}_update`, { id })
}

export function onMovementUpdate(kind: MovementKind, hear: (changed: { id?: string | null }) => void): void {
  globalEventHandler({ [`storage_${kind}_update`]: hear })
}
