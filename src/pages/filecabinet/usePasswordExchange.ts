import type { APICall, APIResult } from '@/api/createAPI'
import type { ProtectCipher, Protected } from '@/api/filecabinet'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { showToast } from '@/utils/helpers/common'

/** A folder's password as it is handed on to what lies in the folder, and to other pages. */
export const inherited = (cipher: ProtectCipher): ProtectCipher => ({ ...cipher, inherit: true })

/** Asks for a password in an empty box. Answers nothing when the user cancels. */
export function usePasswordPrompt() {
  const dialogs = usePageDialogs()

  return async (title: string): Promise<string | undefined> => {
    const state = { value: '' }
    const { status } = await dialogs.prompt({ title, state, type: 'password', placeholder: '点此输入密码' })
    return status.confirm ? state.value : undefined
  }
}

/**
 * Only the server knows the passwords. While it refuses a call for want of one, the user is asked and the call is sent
 * again. Answers the last result and the password it was sent with; any other failure has been shown by then. What
 * nobody waits for any more asks and shows nothing.
 */
export function usePasswordExchange() {
  const askPassword = usePasswordPrompt()

  return async function exchange<Data extends Protected, Answer>(
    call: APICall<Data, Answer>,
    data: NoInfer<Data>,
    isWanted = () => true,
  ): Promise<Protected & { result: APIResult<Answer> }> {
    const result = await call(data)
    if (!isWanted()) return { result, protectCipher: data.protectCipher }
    const { status, response } = result
    const isUnexpected = status.fail !== false && status.fail.unexpected
    if (isUnexpected && response.code === -1) {
      const value = await askPassword(response.msg)
      if (value !== undefined) return exchange(call, { ...data, protectCipher: { value } }, isWanted)
    } else if (isUnexpected) {
      showToast(response.msg || '操作失败')
    }
    return { result, protectCipher: data.protectCipher }
  }
}
