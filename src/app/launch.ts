import { watch } from 'vue'
import { isUnanswered } from '@/api/createAPI'
import { type PushEvent, push } from '@/platform/push'
import { loadPage, prefetch, relaunch } from '@/platform/shell'
import { useServiceStore } from '@/services'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useStaffStore } from '@/stores/staff'
import { useSystemStore } from '@/stores/system'
import { AppLoginPagePath, ChannelFunctions, Platform } from '@/utils/environments'
import { prefetchWhenIdle } from './prefetch'

/** Brings the app from a cold start to the home page or the sign-in page. Runs once. */
export async function launch(): Promise<void> {
  // With a token the home page is most likely next: its files come while the server is asked.
  if (useStaffStore().token) prefetch(loadPage('pages/index/index/index'))
  const isUpdating = await ChannelFunctions.autoUpdate?.(true, start)
  if (!isUpdating) await start()
}

/** All cards of messages come with it, and the home page needs them anyway: the sign-in doesn't wait for them. */
async function onPushEvent(event: PushEvent): Promise<void> {
  const events = await import('./pushEvents')
  events.onPushEvent(event)
}

async function start(): Promise<void> {
  const system = useSystemStore()
  const launchSequence = useLaunchSequenceStore()
  useServiceStore().initialize()
  void system.initializeUniPushCid()
  // Reported after every sign-in, so that the server's messages follow the person and not the phone.
  watch([() => system.uniPushCid, () => launchSequence.completed], ([cid, completed]) => {
    if (cid && completed) void system.updateUniPushCid()
  })
  watch(() => launchSequence.completed, prefetchWhenIdle, { once: true })
  push.onMessage(onPushEvent)
  // At once, for the icon still has the number of the last run.
  if (Platform.APP) watch(() => system.unreadCount, push.setBadge, { immediate: true })

  const staff = useStaffStore()
  const result = staff.token ? await staff.loginWithToken({ token: staff.token }) : undefined
  if (result?.status.success) launchSequence.gotoIndex()
  // Without an answer the session still holds: the sign-in page goes on asking.
  else relaunch({ url: result && isUnanswered(result) ? `${AppLoginPagePath}?isUnanswered=true` : AppLoginPagePath })
}
