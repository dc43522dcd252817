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
 * One dialog and one picker of each kind: a newer question takes the place of the older one, which answers with cancel.
 */
export function usePageDialogs() {
  const confirm = lent('alertModal', 'confirm')
  return {
    alert: lent('alertModal', 'alert'),
    confirm,
    hint: lent('alertModal', 'hint'),
    ask: async (title: string) => (await confirm({ title })).status.confirm,
    prompt: lent('promptModal', 'confirm'),
    pick: lent('listModalOpenable', 'pick'),
    pickAction: lent('uActionSheetOpenable', 'pickAction'),
    pickDate: lent('uDatetimePickerOpenable', 'pickDate'),
  }
}

function lent<Name extends keyof SharedRefs, Method extends keyof SharedRefs[Name]>(name: Name, method: Method) {
  const lender = sharedRef({ injectRef: name })
  const call = (...args: unknown[]) => {
    if (!lender.value) throw new Error(`The page lends no ${name}: it needs a PageRoot`)
    return (lender.value[method] as (...args: unknown[]) => unknown)(...args)
  }
  return call as SharedRefs[Name][Method]
}
