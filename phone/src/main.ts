// The entry of the package: puts the phone's ways behind the modules of src/platform, then starts the app.
import type { CacheParts } from '@/features/orders/localCache'
import { plainToast } from '@/platform/feedback'
import { connectAccounts } from './accounts'
import { connectCamera, onRestoredPicture } from './camera'
import { connectDevice } from './device'
import { connectDownloads } from './downloads'
import { connectKeptFiles } from './keptFiles'
import { connectNotifications } from './notifications'
import { connectSpeech } from './speech'
import { connectStorage } from './storage'

async function start(): Promise<void> {
  await connectStorage()
  connectKeptFiles()
  connectCamera()
  connectDownloads()
  connectDevice()
  connectAccounts()
  connectNotifications()
  connectSpeech()
  await import('@/app/main')

  onRestoredPicture<CacheParts>(async (place, path) => {
    const { saveFileAtLocal } = await import('@/features/orders/localCache')
    const isKept = await saveFileAtLocal(place, path)
    plainToast(isKept ? '刚才拍摄的照片已保存，请到工单中上传' : '刚才拍摄的照片未能保存，请重新拍摄')
  })
}

/** Without its storage the app would start empty, and write that over the work that waits there. */
function offerRestart(error: unknown): void {
  console.error(error)
  const screen = document.getElementById('start-screen')!
  screen.textContent = '启动失败，点击重试'
  screen.onclick = () => location.reload()
}

start().catch(offerRestart)
