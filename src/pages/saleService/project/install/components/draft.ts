import type { InstallItemRecord, ItemForm } from '@/api/installService/project'
import { partOf } from '@/utils/helpers/holes'

export const newItem: ItemForm = { title: '', template: null, chargeMan: [], elevatorBox: null }

/** What the form edits of an item */
export function draftOf(item: InstallItemRecord): ItemForm {
  const { title = '', template, chargeMan = [] } = item
  const chosen = template?.id ? partOf(template, 'id', 'str') : null
  return { ...newItem, title, template: chosen, chargeMan, ...partOf(item, 'elevatorBox') }
}
