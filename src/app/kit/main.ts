// The component kit side by side, for development and tests only: /kit.html, or /kit.html?AlertModal for one of them.
import 'vant/lib/index.css'
import '../styles.css'
import { createApp } from 'vue'
import { entryPage } from '@/config/pages'
import { refLookup } from '@/mixins/refLookup'
import { startShell } from '@/platform/shell'
import { pageFiles } from '@/platform/shell/pageFiles'
import { createStore } from '@/stores/persistence'
import { environments } from '@/utils/environments'
import App from '../App.vue'

// It stands in the place of the page that every start opens.
pageFiles[`/src/${entryPage}.vue`] = async () => (await import('./KitPage.vue')).default

const app = createApp(App)
  .use(await createStore())
  .use(refLookup)
app.config.globalProperties.$environments = environments
startShell()
app.mount('#app')
