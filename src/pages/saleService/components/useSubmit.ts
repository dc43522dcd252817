import { type Objection, useSave, type Written } from '@/mixins/useSave'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'

export type SubmitOpening = { replies: 'formSubmitEnd' }

/** The "确定" of the forms of projects, items and visits. A form whose opener doesn't listen stays open. */
export function useSubmit<Beside>(
  write: () => Promise<Written<unknown, Beside>>,
  check?: () => Objection,
): () => Promise<void> {
  const page = usePage<SubmitOpening>()
  return useSave(write, {
    check,
    done() {
      showToast('提交成功', showToast.styles.success)
      if (!page.channel.id) return
      page.reply('formSubmitEnd')
      closePage(page)
    },
  })
}
