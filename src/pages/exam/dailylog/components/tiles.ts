/*
 * Turns the configured daily sets into tiles with a label and a picture, each opening its own set.
 */
import type { DailyConfigEntry } from '@/api/exam/dailylog'
import { openPage } from '@/utils/helpers/openPage'
import { getFullURL } from '@/utils/helpers/url'

export interface LabelTile {
  label?: string
  picture: string
  open(): void
}

export const defaultPicture = '/static/imgs/exam/label-default.png'

export function openDailySet(id: string): void {
  openPage('pages/exam/dailylog/info', { id })
}

export function commonTiles(entries: readonly DailyConfigEntry[] = []): LabelTile[] {
  // The default picture steps in when the full URL comes out empty, and a missing label stays
  // undefined.
  return entries.map(({ id, label }) => ({
    label: label?.str,
    picture: getFullURL(label?.logoUrl) || defaultPicture,
    open: () => openDailySet(id),
  }))
}
