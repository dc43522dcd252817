import type { MovementKind } from '@/api/storage/movement'
import { openPage } from '@/utils/helpers/openPage'

export const documentPages = {
  instore: 'pages/storage/instore/infoInstore',
  outstore: 'pages/storage/outstore/infoOutstore',
  delivery: 'pages/storage/delivery/infoDelivery',
} as const

type DocumentPage = (typeof documentPages)[keyof typeof documentPages]

/** The page of a document, or of an entry of its log */
export type InfoPage = DocumentPage | `${DocumentPage}Log`

export function openLogEntry(kind: MovementKind, id: string): void {
  openPage(`${documentPages[kind]}Log`, { id })
}

export interface InfoOpening {
  query: { id: string }
}
