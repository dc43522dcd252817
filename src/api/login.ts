import { createAPI } from './createAPI'
import type { StaffInfo } from './staff'

/** What every sign-in answers. */
export interface Session {
  staff: StaffInfo
  token: string
}

/** The company's wish for its staff's positions. */
export interface RemotePreferences {
  reportStaffGpsLocation?: boolean
  /** Minutes between two reports. */
  reportStaffGpsInterval?: number
}

export type SignInData =
  | { mode: 'password'; mobile: string; password: string }
  | { mode: 'code'; mobile: string; code: string }
  | { mode: 'token'; token: string }

/** A WeChat or Apple account that belongs to no staff member yet, by the key under which the server remembers it. */
export interface UnboundAccount {
  key: string
}

export interface BindingForm extends UnboundAccount {
  from: 'weixin' | 'apple'
  mode: 'code'
  mobile: string
  /** From the SMS. */
  code: string
}

/** What the phone's Apple sign-in tells about the user. The server reads it as it is. */
export type AppleUserInfo = Record<string, unknown>

const { muted } = createAPI.autoConfig

export const login = createAPI<SignInData, Session & RemotePreferences>('/weixin/login/login', true)
export const logout = createAPI<undefined, unknown>('/weixin/login/logout', muted)
/** Sends a sign-in code to the number. */
export const requestSMS = createAPI<{ mobile: string }, unknown>('/weixin/login/getCode', true)

/** The reply's code tells which of the two answers it is: 1 a session, 2 an unbound account. */
export const weixinLogin = createAPI<{ code: string }, Session | UnboundAccount>('/weixin/login/weixinLogin', true)
export const weixinBind = createAPI<BindingForm, Session>('/weixin/login/weixinBind', true)
export const weixinUnbind = createAPI<Record<string, never>, unknown>('/weixin/login/weixinUnbind', muted)

export const appleLogin = createAPI<AppleUserInfo, Session | UnboundAccount>('/weixin/login/appleLogin', true)
export const appleBind = createAPI<BindingForm, Session>('/weixin/login/appleBind', true)
export const appleUnbind = createAPI<Record<string, never>, unknown>('/weixin/login/appleUnbind', muted)
