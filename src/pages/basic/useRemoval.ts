import type { APIResult } from '@/api/createAPI'
import { useAction } from '@/mixins/useAction'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { closePage, usePage } from '@/platform/shell'

/** Like `useDeletion`, but the question closes whatever the server answers, and the opener hears of it first. */
export function useRemoval(question: string, del: () => Promise<APIResult<unknown>>): () => Promise<void> {
  const page = usePage()
  const dialogs = usePageDialogs()

  return useAction(async () => {
    let isDeleted = false
    await dialogs.confirm({
      text: question,
      async actionInterceptor({ status }) {
        if (status.confirm) isDeleted = (await del()).status.success
      },
    })
    if (!isDeleted) return
    // The question fades out first.
    await new Promise((resolve) => setTimeout(resolve, 200))
    page.channel.emit('deleted')
    closePage(page)
  })
}
