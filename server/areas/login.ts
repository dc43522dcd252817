/*
 * Signs staff in by password, code, token or a bound WeChat or Apple account, and signs them out.
 * Password and code both start from the mobile number. An account that nobody has bound yet gets a
 * key instead of a session, and the client has to send that key back with a mobile number and its
 * code before bind ties the account to the member. Requested codes and waiting bindings are held
 * in this closure, while tokens belong to the company's sessions.
 */
import { type Company, inService } from '../company'
import { type Operations, Reply, refuse } from '../operation'
import type { Staff } from '../people'
import type { Fields } from '../request'

/** The password of everybody in the company. */
const password = 'quorvel'

/** No message goes out: the answer tells the code. */
const smsCode = '246810'

/** The only calls that are answered without a token. */
export const openCalls = [
  '/weixin/login/getCode',
  '/weixin/login/login',
  '/weixin/login/weixinLogin',
  '/weixin/login/weixinBind',
  '/weixin/login/appleLogin',
  '/weixin/login/appleBind',
  '/index/app/getUpdateInfo',
]

/**
 * The field of a staff record that holds the binding, so that the same functions serve both kinds
 * of account.
 */
type Account = 'weixinBindInfo' | 'appleBindInfo'

/**
 * Goes out with the answers of login, but not with those of the account sign-ins.
 */
const preferences = { reportStaffGpsLocation: true, reportStaffGpsInterval: 5 }

export default function login({ staff, sessions }: Company): Operations {
  // Mobile numbers whose code has been asked for and not yet used. Asking twice still leaves one
  // entry.
  const codesSentTo = new Set<string>()
  // The openid that waits for its member, by the key that the client was given.
  const pendingBindings = new Map<string, string>()

  function memberWith(mobile: string): Staff {
    const member = staff.rows.find((one) => one.mobile === mobile) ?? refuse('手机号码未注册')
    // Password and code are checked after this, so staff who are not in service are refused even
    // if theirs is right.
    return member.status.id === inService.id ? member : refuse('账号已停用')
  }

  function memberByCode({ mobile, code }: Fields): Staff {
    const member = memberWith(mobile)
    // The order matters: delete runs only if the code is right, so a wrong try leaves the request
    // open and a right one uses it up. For a number that has not asked, delete gives false, which
    // is refused as well.
    if (code !== smsCode || !codesSentTo.delete(mobile)) refuse('验证码错误')
    return member
  }

  function memberByPassword(form: Fields): Staff {
    const member = memberWith(form.mobile)
    return form.password === password ? member : refuse('密码错误')
  }

  const signIn = (member: Staff) => ({ staff: member, token: sessions.start(member) })

  function signInByAccount(account: Account, openid: string) {
    const member = staff.rows.find((one) => one[account]?.openid === openid)
    if (member) return signIn(member)
    const key = crypto.randomUUID()
    pendingBindings.set(key, openid)
    return new Reply({ code: 2, msg: '请绑定账号', data: { key } })
  }

  function bind(account: Account, form: Fields) {
    const openid = pendingBindings.get(form.key) ?? refuse('授权已失效，请重新登录')
    const member = memberByCode(form)
    // Removed only once the code has been accepted, so that after a mistyped code the client can
    // try again with the same key.
    pendingBindings.delete(form.key)
    // Stored in the field that signInByAccount searches, so the next sign-in with this account
    // finds the member at once.
    member[account] = { openid, nickname: member.name }
    return signIn(member)
  }

  return {
    '/weixin/login/getCode': ({ data }) => {
      codesSentTo.add(memberWith(data.mobile).mobile)
      return new Reply({ msg: `验证码：${smsCode}` })
    },
    '/weixin/login/login': ({ data }) => {
      // A sign-in by token hands the same token back instead of starting another session.
      if (data.mode === 'token') return { staff: sessions.member(data.token), token: data.token, ...preferences }
      // Any mode other than token or code is taken as a sign-in by password.
      return { ...signIn(data.mode === 'code' ? memberByCode(data) : memberByPassword(data)), ...preferences }
    },
    '/weixin/login/logout': ({ token }) => sessions.end(token),
    '/weixin/login/weixinLogin': ({ data }) => signInByAccount('weixinBindInfo', data.code),
    '/weixin/login/weixinBind': ({ data }) => bind('weixinBindInfo', data),
    '/weixin/login/weixinUnbind': ({ staff: { id } }) => staff.edit({ id, weixinBindInfo: null }),
    '/weixin/login/appleLogin': ({ data }) => signInByAccount('appleBindInfo', data.user),
    '/weixin/login/appleBind': ({ data }) => bind('appleBindInfo', data),
    '/weixin/login/appleUnbind': ({ staff: { id } }) => staff.edit({ id, appleBindInfo: null }),
  }
}
