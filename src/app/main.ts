import 'vant/lib/index.css'
import './styles.css'
import { createApp } from 'vue'
import { refLookup } from '@/mixins/refLookup'
import { startShell } from '@/platform/shell'
import { createStore } from '@/stores/persistence'
import { environments } from '@/utils/environments'
import App from './App.vue'
import { launch } from './launch'

async function start(): Promise<void> {
  const store = await createStore()
  const app = createApp(App).use(store).use(refLookup)
  app.config.globalProperties.$environments = environments
  startShell()
  app.mount('#app')
  await launch()
}

void start()
