import type { APIResult } from '@/api/createAPI'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { usePageDialogs } from './usePageDialogs'

/** Deletes the record of an information page after a question, which stays open until that has succeeded. */
export function useDeletion(question: string, del: () => Promise<APIResult<unknown>>) {
  const page = usePage()
  const dialogs = usePageDialogs()

  return async () => {
    let words = ''
    const { status } = await dialogs.confirm({
      text: question,
      actionInterceptor: async ({ status: { confirm } }) => {
        if (!confirm) return undefined
        const { status, response } = await del()
        words = response.msg
        return { cancel: !status.success }
      },
    })
    if (!status.confirm) return
    closePage(page)
    page.channel.emit('deleted')
    // The page below is back in sight by then.
    setTimeout(() => showToast(words || '操作成功'), 200)
  }
}
