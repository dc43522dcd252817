import type { APIResult, ServerReply } from '@/api/createAPI'
import { closePage, usePage } from '@/platform/shell'
import { usePageDialogs } from './usePageDialogs'
import { toastAfterClosing } from './useSave'

interface DeletionSteps<Answer> {
  /** By default the question stays open after a failure, to be confirmed again. */
  closeOnFailure?: boolean
  /** All that follows a success. By default the page closes, replies `deleted` and shows the server's words. */
  done?(response: ServerReply<Answer>): unknown
}

/** Deletes the record of an information page after a question. A bare text stands below the title "提示". */
export function useDeletion<Answer>(
  question: string | { title: string; text?: string },
  del: () => Promise<APIResult<Answer>>,
  { closeOnFailure, done }: DeletionSteps<Answer> = {},
): () => Promise<void> {
  const page = usePage()
  const dialogs = usePageDialogs()
  const words = typeof question === 'string' ? { text: question } : question

  return async () => {
    const { response } = await dialogs.confirm({ ...words, write: del, closeOnFailure })
    if (!response) return
    if (done) await done(response)
    else {
      closePage(page)
      page.channel.emit('deleted')
      toastAfterClosing(response.msg)
    }
  }
}
