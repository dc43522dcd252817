import { ref } from 'vue'
import { type Objection, useSave, type Written } from '@/mixins/useSave'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'

export type SubmitOpening = { replies: 'formSubmitEnd' }

/** Saves an invoice, a project, an item or a visit. A form whose opener doesn't listen stays open, and `isSaved`. */
export function useSubmit<Beside>(
  write: () => Written<unknown, Beside> | Promise<Written<unknown, Beside>>,
  steps: { adds: boolean; check?(): Objection },
) {
  const isSaved = ref(false)
  const page = usePage<SubmitOpening>()
  const submit = useSave(write, {
    ...steps,
    done() {
      isSaved.value = true
      showToast('提交成功', showToast.styles.success)
      if (!page.channel.id) return
      page.reply('formSubmitEnd')
      closePage(page)
    },
  })
  return { submit, isSaved }
}
