// How the dialogs of reminders end.
import type { AlertModalResult } from '@/components/dialog/AlertModal/types'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import type { Objection } from '@/mixins/useSave'

export const lastQuestion = '确定要提交吗'

/** The interceptor of a form that stays open under an objection, which has to be confirmed. */
export function useObjections<State extends object>(check: (state: State) => Objection) {
  const dialogs = usePageDialogs()

  return async ({ status, state }: AlertModalResult<State>): Promise<{ cancel: boolean }> => {
    const objection = status.confirm && check(state)
    if (objection) await dialogs.alert({ title: objection })
    return { cancel: Boolean(objection) }
  }
}
