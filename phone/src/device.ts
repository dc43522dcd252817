import { App } from '@capacitor/app'
import { AppLauncher } from '@capacitor/app-launcher'
import { Capacitor, SystemBars, SystemBarsStyle } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { Network } from '@capacitor/network'
import { watch } from 'vue'
import { launcher } from '@/platform/apps'
import { links } from '@/platform/links'
import { cellularGeneration, network } from '@/platform/network'
import { receiver } from '@/platform/position'
import { pressBack, wayOut } from '@/platform/shell/backKey'
import { topPage } from '@/platform/shell/stack'
import { ignore, inTime } from './answers'

/** Milliseconds for a position, and beyond that for the system's question whether the app may have it */
const fixTime = 60_000
const questionTime = 30_000

/** Old Android web views end below the status bar, which then stays white. */
function isDarkBehindStatusBar(): boolean {
  if (topPage()?.bar.color !== '#ffffff') return false
  return Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--status-bar-height')) > 0
}

export function connectDevice(): void {
  watch(isDarkBehindStatusBar, (isDark) => {
    SystemBars.setStyle({ style: isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light }).catch(ignore)
  })

  // iOS has no such key, and no app may end itself there.
  if (Capacitor.getPlatform() === 'android') {
    void App.addListener('backButton', () => pressBack())
    wayOut.leave = () => void App.exitApp().catch(ignore)
  }

  // The web view would load it in place of the app. The same host delivers the phone's files: one could be the app.
  links.isOutside = ({ hostname }) => hostname !== location.hostname

  launcher.open = async (url) => {
    const isInstalled = (await inTime(AppLauncher.canOpenUrl({ url }), 3000).catch(ignore))?.value
    if (!isInstalled) return false
    // The system may ask the user first. Who says no wants no other app, and this one isn't missing.
    AppLauncher.openUrl({ url }).catch(console.error)
    return true
  }

  network.type = async () => {
    // Not `connected`: Android says so only where it reaches its maker's test server, which many networks block.
    const { connectionType } = await inTime(Network.getStatus(), 3000)
    return connectionType === 'cellular' ? cellularGeneration() : connectionType
  }

  receiver.locate = async (enableHighAccuracy) => {
    const fix = Geolocation.getCurrentPosition({ enableHighAccuracy, timeout: fixTime })
    return (await inTime(fix, fixTime + questionTime)).coords
  }
}
