import { ref } from 'vue'
import { type Objection, useSave, type Written } from '@/mixins/useSave'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'

/** Saves an invoice, a project, an item or a visit. A form that no other page has opened stays, and `isSaved`. */
export function useSubmit<Beside>(
  write: () => Written<unknown, Beside> | Promise<Written<unknown, Beside>>,
  steps: { adds: boolean; check?(): Objection },
) {
  const isSaved = ref(false)
  const page = usePage()
  const submit = useSave(write, {
    ...steps,
    done() {
      isSaved.value = true
      showToast('提交成功', showToast.styles.success)
      if (page.channel.id) closePage(page)
    },
  })
  return { submit, isSaved }
}
