import { App } from '@capacitor/app'
import { AppLauncher } from '@capacitor/app-launcher'
import { Capacitor } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { Network } from '@capacitor/network'
import { launcher } from '@/platform/apps'
import { network } from '@/platform/network'
import { receiver } from '@/platform/position'
import { pressBack, wayOut } from '@/platform/shell/backKey'
import { ignore, inTime } from './answers'

/** Milliseconds for a position, and beyond that for the system's question whether the app may have it */
const fixTime = 60_000
const questionTime = 30_000

export function connectDevice(): void {
  // iOS has no such key, and no app may end itself there.
  if (Capacitor.getPlatform() === 'android') {
    void App.addListener('backButton', () => pressBack())
    wayOut.leave = () => void App.exitApp().catch(ignore)
  }

  launcher.open = async (url) => {
    try {
      const isInstalled = (await inTime(AppLauncher.canOpenUrl({ url }), 3000)).value
      // iOS asks the user first.
      return isInstalled && (await inTime(AppLauncher.openUrl({ url }), questionTime)).completed
    } catch {
      return false
    }
  }

  network.type = async () => {
    const { connected, connectionType } = await inTime(Network.getStatus(), 3000)
    if (!connected) return 'none'
    if (connectionType !== 'cellular') return connectionType
    // The system doesn't tell the generation. Android's web view estimates it.
    return navigator.connection?.effectiveType?.replace('slow-', '') ?? '4g'
  }

  receiver.locate = async (enableHighAccuracy) => {
    const fix = Geolocation.getCurrentPosition({ enableHighAccuracy, timeout: fixTime })
    return (await inTime(fix, fixTime + questionTime)).coords
  }
}
