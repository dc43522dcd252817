import type { AlertModalResult } from '@/components/dialog/AlertModal/types'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import type { Objection } from '@/mixins/useSave'

/** The interceptor of a reminder's form: it stays open under an objection, and unless the last question is confirmed. */
export function useLastQuestion<State extends object>(check: (state: State) => Objection) {
  const dialogs = usePageDialogs()

  return async ({ status, state }: AlertModalResult<State>): Promise<{ cancel: boolean }> => {
    if (status.cancel) return { cancel: false }
    const objection = check(state)
    if (!objection) return { cancel: !(await dialogs.ask('确定要提交吗')) }
    await dialogs.alert({ title: objection })
    return { cancel: true }
  }
}
