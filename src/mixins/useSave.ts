import { type APIResult, isUnanswered, type ServerReply, succeeded } from '@/api/createAPI'
import { doubts } from '@/api/doubts'
import { closePage, forget, holdPage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { uploadGroup } from './uploadGroup'
import { useAction } from './useAction'
import { usePageDialogs } from './usePageDialogs'

/** The text that tells the user what is wrong, or nothing when all is well */
export type Objection = string | false | null | undefined

// biome-ignore lint/suspicious/noConfusingVoidType: a write that refuses shows its toast and answers nothing
export type Written<Answer, Beside = unknown> = APIResult<Answer, Beside> | undefined | void

type Dialogs = ReturnType<typeof usePageDialogs>
/** A title, or all of a dialog that only asks */
type Question = string | Parameters<Dialogs['confirm']>[0]

interface SaveSteps<Answer, Beside, Data> {
  /** What is written. While it could not be loaded, the tap only asks for it again. */
  form?: { readonly data: Data; reload(): Promise<void> }
  /** Runs before the question. Answers true if it has told the user itself what is wrong. */
  check?(): Objection | true | Promise<Objection | true>
  /** The question to confirm first */
  ask?: string | (() => Question)
  /** The write makes a new record. After a lost answer the next tap asks: a second try would make a second one. */
  adds?: boolean
  /** What the opener is told once the page has closed, by default `submitted` */
  reply?(response: ServerReply<Answer, Beside>): unknown
  /** In the place of closing and replying: all that follows a success, in the page's own order */
  done?(response: ServerReply<Answer, Beside>): unknown
}

const doubt = {
  title: '上次提交可能已经成功',
  text: '未收到上次提交的结果。再次提交可能产生重复记录，请先到列表中核对。',
  buttonConfig: { confirm: { text: '仍要提交' } },
}

/** For who leaves a form or a dialog that still waits for its photos or its checks. */
export const tellUnsent = () => showToast('尚未提交，再次打开可继续')

/** For what writes on a tap, a form or a dialog: asks first, and anew where a second try may add `what` twice. */
export function askedWrite({ confirm }: Pick<Dialogs, 'confirm'>, what: string | false) {
  return async <Answer, Beside>(
    write: () => Written<Answer, Beside> | Promise<Written<Answer, Beside>>,
    question?: Question,
  ): Promise<Written<Answer, Beside>> => {
    const asked = what && doubts.delete(what) ? doubt : question
    const isWanted = !asked || (await confirm(typeof asked === 'string' ? { title: asked } : asked)).status.confirm
    if (!isWanted) return undefined
    const { onLine: isOnline } = navigator
    const result = await write()
    // In flight mode nothing has left the phone.
    if (what && isOnline && result && isUnanswered(result)) doubts.add(what)
    return result
  }
}

/**
 * The tap on "提交": waits for running uploads, checks, asks, writes once. After a failure all stays as typed, also when
 * the user has left meanwhile and opens the page again.
 *
 *     const save = useSave(() => add(form.data), {
 *       check: () => !form.data?.name && '请填写名称',
 *       ask: '确定要提交吗？',
 *       done({ id }) {
 *         closePage(page)
 *         page.reply('select', { id })
 *       },
 *     })
 */
export function useSave<Answer, Beside, Data = undefined>(
  write: (data: NonNullable<Data>) => Written<Answer, Beside> | Promise<Written<Answer, Beside>>,
  { form, check, ask, adds, reply, done }: SaveSteps<Answer, Beside, Data> = {},
): () => Promise<void> {
  const page = usePage()
  const tryToWrite = askedWrite(usePageDialogs(), Boolean(adds) && page.route)
  const uploads = uploadGroup()

  /** The write has gone out, and needs the user no more. */
  let isSent = false

  /** Answers whether the write has succeeded. */
  async function run(): Promise<boolean> {
    if (!(await uploads.haveArrived()) || page.isClosed) return false
    const objection = await check?.()
    if (page.isClosed) return false
    if (objection) {
      if (objection !== true) showToast(objection)
      return false
    }
    const send = () => {
      isSent = true
      return write(form?.data as NonNullable<Data>)
    }
    const result = await tryToWrite(send, ask instanceof Function ? ask() : ask)
    if (!result || !succeeded(result)) return false
    // Also when the user has left meanwhile: the other pages must hear of the change.
    if (done) await done(result.response)
    else {
      closePage(page)
      if (reply) reply(result.response)
      else page.channel.emit('submitted')
    }
    // Where `done` has put another page in its place, a note that is still on its way would keep this one.
    forget(page)
    return true
  }

  return useAction(async () => {
    if (form && !form.data) return form.reload()
    isSent = false
    // Checks and questions are still to come, so what was entered waits for the user.
    await holdPage(page, run, () => isSent || tellUnsent())
  })
}

/** For the words of a page that has just closed: the page below is back in sight by then. */
export function toastAfterClosing(words?: string): void {
  setTimeout(() => showToast(words || '操作成功'), 200)
}
