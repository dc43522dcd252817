import type { ContactRecord } from '@/api/user/contact'

type StoredRecord = ContactRecord & Partial<Record<'inTime' | 'upTime' | 'isDel' | 'client', unknown>>

/** What a form may change and send back of a stored record. */
export function toForm({ password, inTime, upTime, isDel, client, ...staff }: StoredRecord): ContactRecord {
  return {
    ...staff,
    moreContact: [...(staff.moreContact ?? [])],
    card: (staff.card ?? []).map((card) => ({ ...card })),
  }
}

/** An empty password leaves the stored one alone. */
export function toRequest({ password, ...staff }: ContactRecord): ContactRecord {
  return { ...staff, ...(password && { password }) }
}
