import type { ContactRecord } from '@/api/user/contact'
import { day } from '@/utils/formats'

type StoredRecord = ContactRecord & Partial<Record<'inTime' | 'upTime' | 'isDel' | 'client', unknown>>

/** What a form may change and send back of a stored record. */
export function toForm({ password, inTime, upTime, isDel, client, ...staff }: StoredRecord): ContactRecord {
  return {
    ...staff,
    moreContact: [...(staff.moreContact ?? [])],
    card: (staff.card ?? []).map((card) => ({ ...card })),
  }
}

export function toRequest(form: ContactRecord): ContactRecord {
  return {
    ...form,
    password: form.password || undefined,
    joinDay: day(form.joinDay),
    endLaborDay: day(form.endLaborDay),
    endSafeDay: day(form.endSafeDay),
    card: form.card?.map((card) => ({ ...card, endTime: day(card.endTime) })),
  }
}
