import { applicationRemind } from '@/api/office/application'
import { usePageDialogs } from '@/mixins/usePageDialogs'

/** Hurries the approver of an application along, after asking. */
export function useReminder() {
  const dialogs = usePageDialogs()
  return (id: string) =>
    dialogs.confirm({ title: '确定要催审吗？', write: () => applicationRemind({ id }), closeOnFailure: true })
}
