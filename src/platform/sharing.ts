import { copyText } from './clipboard'
import { plainToast } from './feedback'

/** A link, or with `miniProgram` a card of that program, which older versions of WeChat open as the link. */
export interface WeixinShare {
  scene: 'WXSceneSession'
  title: string
  imageUrl: string
  webUrl: string
  miniProgram?: { id: string; version: 'release'; path: string }
}

interface Sharing {
  /** Nothing is reported back. */
  toWeixin(share: WeixinShare): Promise<void>
}

/** A browser can't reach WeChat: it offers the link to any app, or copies it. The phone package sends the card. */
export const sharing: Sharing = {
  async toWeixin({ title, webUrl }) {
    // It rejects when the user cancels.
    if (navigator.share) return navigator.share({ title, url: webUrl }).catch(() => {})
    await copyText(`${title} ${webUrl}`).then(
      () => plainToast('链接已复制，请粘贴到微信发送'),
      () => plainToast('分享失败'),
    )
  },
}
