import { createAPI, succeeded } from '@/api/createAPI'
import { getUpdateInfo } from '@/api/home'
import { dialog } from '@/platform/feedback'
import { download } from '@/platform/http'
import { installer } from '@/platform/installer'
import { leaveApp, openPages, relaunch } from '@/platform/shell'
import { useLaunchSequenceStore } from '@/stores/launchSequence'
import { useSelfUpdateStore } from '@/stores/selfUpdate'
import { AppUpdatePagePath, Device, Platform, Server, Version } from '@/utils/environments'
import { ignorePromiseReject, showToast } from '@/utils/helpers/common'
import { getFullURL } from '@/utils/helpers/url'

/** Other systems leave updates to their shops. */
export const SelfUpdateCompatible = Platform.APP && Device.android

interface Question {
  title: string
  content: string
  confirmText: string
}

/**
 * Offers the newest version, and answers true when its download has taken the place of the app. `goOn` leads back into
 * the app when that fails and the user does without.
 */
export async function selfUpdate(
  silent: boolean,
  goOn: () => unknown = () => useLaunchSequenceStore().gotoIndex(),
): Promise<boolean> {
  if (!SelfUpdateCompatible) return false
  // The start of the app waits for a silent answer.
  const result = await (silent
    ? getUpdateInfo(undefined, undefined, { request: { timeout: 5000 } }, createAPI.autoConfig.muted)
    : getUpdateInfo())
  if (!succeeded(result)) return false

  const { version = '', url, force = false } = result.response.data ?? {}
  if (!url || version === Version) {
    if (!silent) showToast('已是最新')
    return false
  }
  const content = `最新版本：${version}\n当前版本：${Version}`
  if (!(await agree({ title: '检测到更新', content, confirmText: '立即更新' }, force))) return false
  relaunch({ url: AppUpdatePagePath })
  void update(url, force).then(goOn)
  return true
}

/** Ends only when the user does without it. */
async function update(url: string, force: boolean): Promise<void> {
  const title = '应用更新'
  const path = await insist(
    () => downloadPackage(getFullURL(url)),
    { title, content: '下载更新失败，是否重试', confirmText: '重新下载' },
    force,
  )
  if (!path) return
  await insist(() => install(path), { title, content: '安装更新失败，是否重试', confirmText: '重新安装' }, force)
}

async function downloadPackage(address: string): Promise<string | undefined> {
  // On any other way somebody could swap the package.
  if (!address.startsWith('https://') && !address.startsWith(`${Server.origin}/`)) return undefined

  const { updateRenderState } = useSelfUpdateStore()
  const report = (percentage: number) => updateRenderState({ step: 'downloading', data: { percentage } })
  let reported = 0
  report(0)
  const { tempFilePath } = await download(address, {
    request: { timeout: 30_000 },
    onProgress(ratio) {
      if (Date.now() - reported < 300) return
      reported = Date.now()
      report(Math.floor(ratio * 100))
    },
  })
  if (tempFilePath) report(100)
  return tempFilePath
}

async function install(path: string): Promise<undefined> {
  useSelfUpdateStore().updateRenderState({ step: 'installing' })
  await ignorePromiseReject(installer.install?.(path))
}

/** Tries until it works. Answers nothing when the user has had enough. */
async function insist<Result>(
  attempt: () => Promise<Result | undefined>,
  question: Question,
  force: boolean,
): Promise<Result | undefined> {
  const result = await attempt()
  if (result) return result
  useSelfUpdateStore().updateRenderState()
  return (await agree(question, force)) ? insist(attempt, question, force) : undefined
}

/** Without a forced update there is no app. Where it can't be ended, the question comes again. */
async function agree(question: Question, force: boolean): Promise<boolean> {
  const [page] = openPages()
  const { confirm } = await dialog({ ...question, cancelText: force ? '退出应用' : '下次再说' })
  if (confirm || !force) return confirm
  // Closed together with all pages, as by an expired sign-in, it was declined by nobody.
  if (!page?.isClosed) leaveApp()
  return agree(question, force)
}
