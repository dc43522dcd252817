import { watchEffect } from 'vue'
import { usePage, usePageOverlay } from '@/platform/shell'
import { usePageStyleConfigStore } from '@/stores/pageStyleConfig'

export const darkTheme = 'page-root-theme-dark'

/** Has the page's title bar and popups, which stand outside of its root, follow the reading style. */
export function answerPageStyle() {
  const page = usePage()
  const overlay = usePageOverlay()
  const pageConfigData = usePageStyleConfigStore()

  watchEffect(() => {
    const { isDark } = pageConfigData
    page.bar = isDark ? { color: '#ffffff', background: '#333333' } : { color: '#000000', background: '#ffffff' }
    overlay.value?.classList.toggle(darkTheme, isDark)
  })
  return pageConfigData
}
