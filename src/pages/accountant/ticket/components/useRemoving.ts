import { usePageDialogs } from '@/mixins/usePageDialogs'

/** Nothing is taken out of an invoice without a question. */
export function useRemoving() {
  const dialogs = usePageDialogs()
  const isConfirmed = async () => (await dialogs.confirm({ text: '确定要删除吗？' })).status.confirm

  async function remove<Item>(list: Item[] | undefined, item: Item): Promise<void> {
    if ((await isConfirmed()) && list?.includes(item)) list.splice(list.indexOf(item), 1)
  }
  return { isConfirmed, remove }
}
