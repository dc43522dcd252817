import type { ContactRecord } from '@/api/user/contact'
import { day } from '@/utils/formats'
import { inPlace, withoutId } from '@/utils/helpers/mergedList'

type StoredRecord = ContactRecord & Partial<Record<'inTime' | 'upTime' | 'isDel' | 'client', unknown>>

/** What a form may change and send back of a stored record. */
export function toForm({ password, inTime, upTime, isDel, client, ...staff }: StoredRecord): ContactRecord {
  return {
    ...staff,
    moreContact: [...(staff.moreContact ?? [])],
    // As its rows keep them: a certificate that was only drawn is none that the user has changed.
    card: inPlace(staff.card).map((card) => ({ ...card, endTime: day(card.endTime) })),
  }
}

/** An empty password leaves the stored one alone. */
export function toRequest({ password, ...staff }: ContactRecord): ContactRecord {
  return { ...staff, card: withoutId(staff.card), ...(password && { password }) }
}
