import type { ContactRecord } from '@/api/user/contact'
import { day } from '@/utils/formats'

type StoredRecord = ContactRecord & Partial<Record<'inTime' | 'upTime' | 'isDel' | 'client', unknown>>

/** What a form may change and send back of a stored record. The server sends 0 for a day that was never set. */
export function toForm({ password, inTime, upTime, isDel, client, ...staff }: StoredRecord): ContactRecord {
  return {
    ...staff,
    moreContact: [...(staff.moreContact ?? [])],
    joinDay: staff.joinDay || undefined,
    endLaborDay: staff.endLaborDay || undefined,
    endSafeDay: staff.endSafeDay || undefined,
    card: (staff.card ?? []).map((card) => ({ ...card, endTime: card.endTime || undefined })),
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
