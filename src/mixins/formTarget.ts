import { usePage } from '@/platform/shell'
import { recordFromQuery } from '@/utils/helpers/openPage'

/** The `Opening` of a form that adds and edits. */
export interface FormOpening {
  query: { action?: 'add' | 'edit'; actionData?: { id: string } }
  replies: 'submitted'
}

/**
 * What a form was opened for: a new record, or a change of the one with this id. The title says so; without an action
 * it stays as registered.
 */
export function formTarget(subject: string): { isEdit: boolean; id: string } {
  const page = usePage<FormOpening>()
  const { action, actionData } = page.query
  const isEdit = action === 'edit'
  if (isEdit) page.title = `编辑${subject}`
  else if (action === 'add') page.title = `添加${subject}`

  const { id = '' } = recordFromQuery<{ id: string }>(actionData)
  return { isEdit, id }
}
