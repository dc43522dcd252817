import type { APIResult, ServerReply } from '@/api/createAPI'
import { writeOnce } from '@/api/writeOnce'
import { closePage, usePage } from '@/platform/shell'
import { usePageDialogs } from './usePageDialogs'
import { toastAfterClosing } from './useSave'

interface DeletionSteps {
  /** Asks for the record after a failure: once there is none any more, it counts as deleted. */
  look(): Promise<APIResult<unknown>>
  /** By default the question stays open after a failure, to be confirmed again. */
  closeOnFailure?: boolean
  /** All that follows a success. By default the page closes, replies `deleted` and shows the server's words. */
  done?(response: ServerReply<unknown>): unknown
}

/** Deletes the record of an information page after a question. A bare text stands below the title "提示". */
export function useDeletion(
  question: string | { title: string; text?: string },
  del: () => Promise<APIResult<unknown>>,
  { look, closeOnFailure, done }: DeletionSteps,
): () => Promise<void> {
  const page = usePage()
  const dialogs = usePageDialogs()
  const write = writeOnce(del, look, (found) => !found)
  const words = typeof question === 'string' ? { text: question } : question

  return async () => {
    const { response } = await dialogs.confirm({ ...words, write, closeOnFailure })
    if (!response) return
    if (done) await done(response)
    else {
      closePage(page)
      page.channel.emit('deleted')
      toastAfterClosing(response.msg)
    }
  }
}
