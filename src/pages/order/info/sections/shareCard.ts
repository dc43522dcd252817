// The property unit doesn't use the app. It gets an order in a WeChat chat, and confirms it there.
import { settings } from '@/config/settings'
import { dialog } from '@/platform/feedback'
import { sharing, type WeixinShare } from '@/platform/sharing'
import { Server } from '@/utils/environments'

interface Card {
  title?: string
  /** A page of the property unit's mini program and web site */
  path?: string
}

/** Production has the mini program, all other deployments a link to their site. */
export function shareConfigOf(
  { title, path }: Card,
  origin: string,
  { sites, hosts, miniProgramId } = settings.share,
): WeixinShare {
  const isAt = (names: string[]) => names.some((name) => origin.toLowerCase().includes(name.toLowerCase()))
  const deployment = (isAt(hosts.yanshi) && 'yanshi') || (isAt(hosts.wb) && 'wb') || 'standard'
  const site = sites[deployment] || sites.standard || origin
  return {
    scene: 'WXSceneSession',
    title: title || 'Quorvel-使用单位',
    imageUrl: `${site}/app_logo.png`,
    webUrl: path ? `${site}/h5/#${path}` : `${site}/h5`,
    ...(deployment === 'wb' && {
      miniProgram: { id: miniProgramId, version: 'release', path: path || 'pages/index/index' },
    }),
  }
}

export async function shareCard(card: Card): Promise<void> {
  const share = shareConfigOf(card, Server.origin)
  const content = share.miniProgram ? '确定要分享到微信Quorvel小程序吗？' : '确定要分享吗？'
  if ((await dialog({ title: '提示', content })).confirm) await sharing.toWeixin(share)
}
