/*
 * Puts a mobile number in brackets behind a name, or leaves the name alone without one.
 */
import type { OfficeStaff } from '@/api/office/applicationRecords'
import { nameOf } from '@/utils/formats'

/** 李明 (13800000002) */
export function nameAndMobile(person?: OfficeStaff, gap = ' '): string {
  return nameOf(person) + (person?.mobile ? `${gap}(${person.mobile})` : '')
}
