import type { AlertModalResult } from '@/components/dialog/AlertModal/types'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import type { Objection } from '@/mixins/useSave'

/** The interceptor of a reminder's form: it stays open under an objection, and unless the last question is confirmed. */
export function useLastQuestion(check: () => Objection) {
  const dialogs = usePageDialogs()

  return async ({ status }: Pick<AlertModalResult, 'status'>): Promise<{ cancel: boolean }> => {
    if (status.cancel) return { cancel: false }
    const objection = check()
    if (!objection) return { cancel: !(await dialogs.ask('确定要提交吗')) }
    await dialogs.alert({ title: objection })
    return { cancel: true }
  }
}
