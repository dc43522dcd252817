import { several } from '@/components/dialog/pickLists'
import type { AnyField } from '@/components/form/FormItems/fields'
import { namesOf } from '@/features/contracts/formFields'
import { servingStaff, staffList } from '@/features/staff/staffLists'

/** Several of the serving staff. The `title` heads their list. */
export function staffField<Prop extends string>(label: string, prop: Prop, title = '请选择'): AnyField<'select', Prop> {
  const options = several(staffList(servingStaff, { title, paged: true, selectConfirmText: '确认' }))
  return { type: 'select', label, prop, options, valueRender: namesOf }
}
