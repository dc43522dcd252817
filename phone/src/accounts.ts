// WeChat and Apple: signing in, and sharing.
import { Capacitor } from '@capacitor/core'
import { SignInWithApple } from '@capacitor-community/apple-sign-in'
import { type WechatShareOptions, CapacitorWechat as Weixin } from '@capgo/capacitor-wechat'
import { plainToast } from '@/platform/feedback'
import { type OAuthProviders, oauth } from '@/platform/oauth'
import { sharing, type WeixinShare } from '@/platform/sharing'
import { inTime, untilReturn } from './answers'

type Refusal = Error & { code?: string }

const cancelled = -2
const notInstalled = -8

/** Only Android gives codes, and as texts. */
function weixinCode({ code, message }: Refusal): number {
  if (/cancelled/i.test(message)) return cancelled
  return /not installed/i.test(message) ? notInstalled : Number(code)
}

/** It stands in a sentence of the phone's language. */
const appleCode = ({ message }: Refusal) => Number(/\b100\d\b/.exec(message)?.[0])

const withCode = (codeOf: (refusal: Refusal) => number) => (refusal: Refusal) =>
  Promise.reject(Object.assign(new Error(refusal.message), { code: codeOf(refusal) }))

const weixin: OAuthProviders['weixin'] = {
  isInstalled: () =>
    inTime(Weixin.isInstalled()).then(
      ({ installed }) => installed,
      () => false,
    ),

  async authorize() {
    const state = crypto.getRandomValues(new Uint32Array(4)).join('')
    const answer = await untilReturn(Weixin.auth({ scope: 'snsapi_userinfo', state })).catch(withCode(weixinCode))
    // Any app can send an answer, and so sign the user in to a stranger's account.
    return answer.state === state ? answer.code : undefined
  },
}

let appleUser: Record<string, unknown> | undefined

const apple: OAuthProviders['apple'] = {
  isInstalled: async () => true,
  async signIn() {
    // The two addresses are for web pages. iOS knows the app by its signature.
    const asked = SignInWithApple.authorize({ clientId: '', redirectURI: '', scopes: 'name email' })
    appleUser = (await asked.catch(withCode(appleCode))).response
  },
  async signOut() {
    appleUser = undefined
  },
  getUserInfo: async () => appleUser,
}

const chat = 0
const release = 0

function cardOf({ title, imageUrl, webUrl, miniProgram }: WeixinShare): WechatShareOptions {
  if (!miniProgram) return { scene: chat, type: 'link', title, link: webUrl, thumbUrl: imageUrl }
  return {
    scene: chat,
    type: 'miniprogram',
    title,
    imageUrl,
    miniProgramUsername: miniProgram.id,
    miniProgramPath: miniProgram.path,
    miniProgramType: release,
    miniProgramWebPageUrl: webUrl,
  }
}

export function connectAccounts(): void {
  if (Capacitor.getPlatform() === 'ios') oauth.apple = apple
  if (!import.meta.env.VITE_WEIXIN_APP_ID) return
  oauth.weixin = weixin
  sharing.toWeixin = (share) =>
    untilReturn(Weixin.share(cardOf(share))).catch((refusal) => {
      const code = weixinCode(refusal)
      if (code !== cancelled) plainToast(code === notInstalled ? '请先安装微信APP' : '分享失败')
    })
}
