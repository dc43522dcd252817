import { nextTick, shallowReactive } from 'vue'
import { type Page, tryUsePage } from '@/platform/shell'
import { type SharedRefs, sharedRef } from './sharedRef'

/**
 * Asks the user, with the dialogs and pickers that every page lends:
 *
 *     const dialogs = usePageDialogs()
 *     if (!(await dialogs.ask('确定要提交吗？'))) return
 *     const { status, state } = await dialogs.prompt({ title: '请输入数量', type: 'number', state: { value: 1 } })
 *
 *     const date = await dialogs.pickDate({ mode: 'datetime', minDate: 0 }, form.time)
 *     if (date.status.confirm) form.time = date.state
 *
 * A dialog with `write` keeps what was entered until that has succeeded, and only then answers with confirm:
 *
 *     const { status } = await dialogs.note({ title: '填写作废原因', upload, write: (reason) => cancel({ id, reason }) })
 *
 * One dialog and one picker of each kind: a newer question takes the place of the older one, which answers with cancel.
 * So does every question of a page that has closed.
 */
export function usePageDialogs() {
  const confirm = lent('alertModal', 'confirm')
  return {
    alert: lent('alertModal', 'alert'),
    confirm,
    hint: lent('alertModal', 'hint'),
    ask: async (title: string) => (await confirm({ title })).status.confirm,
    prompt: lent('promptModal', 'confirm'),
    form: lent('formModal', 'form'),
    note: lent('formModal', 'note'),
    pick: lent('listModalOpenable', 'pick'),
    pickAction: lent('uActionSheetOpenable', 'pickAction'),
    pickDate: lent('uDatetimePickerOpenable', 'pickDate'),
  }
}

/** Most pages are left without a question, so their dialogs are made with the first one. */
export const askingPages = shallowReactive(new WeakSet<Page>())

function lent<Name extends keyof SharedRefs, Method extends keyof SharedRefs[Name]>(name: Name, method: Method) {
  const page = tryUsePage()
  const lender = sharedRef({ injectRef: name })

  async function call(...args: [config: { state?: object }, value?: unknown]): Promise<unknown> {
    if (page) askingPages.add(page)
    if (!lender.value) await nextTick()
    const [config, value] = args
    if (page?.isClosed)
      return { status: { complete: false, confirm: false, cancel: true }, state: value ?? config.state }
    if (!lender.value) throw new Error(`The page lends no ${name}: it needs a PageRoot`)
    return (lender.value[method] as typeof call)(...args)
  }
  return call as SharedRefs[Name][Method]
}
