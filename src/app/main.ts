import 'vant/lib/index.css'
import './styles.css'
import { createApp } from 'vue'
import { refLookup } from '@/mixins/refLookup'
import { startShell } from '@/platform/shell'
import { selfUpdate } from '@/services/selfUpdate'
import { createStore } from '@/stores/persistence'
import { Channel, ChannelFunctions, environments } from '@/utils/environments'
import App from './App.vue'
import { launch } from './launch'

async function start(): Promise<void> {
  const store = await createStore()
  const app = createApp(App).use(store).use(refLookup)
  app.config.globalProperties.$environments = environments
  startShell()
  app.mount('#app')
  if (Channel.name !== 'release_noupdate') ChannelFunctions.autoUpdate = selfUpdate
  await launch()
}

void start()
