import { defineStore } from 'pinia'
import { type APIResult, type APIStatus, clearToken, setToken } from '@/api/createAPI'
import {
  type AppleUserInfo,
  appleBind,
  appleLogin,
  type BindingForm,
  login,
  logout,
  type Session,
  type SignInData,
  type UnboundAccount,
  weixinBind,
  weixinLogin,
} from '@/api/login'
import type { StaffInfo } from '@/api/staff'
import { loading } from '@/platform/feedback'
import type { TransferConfig } from '@/platform/http'
import { open, relaunch } from '@/platform/shell'
import { AppBindAndLoginPagePath, AppLoginPagePath } from '@/utils/environments'
import { notEmptyInput } from '@/utils/helpers/common'
import { avatarURL } from '@/utils/helpers/url'
import { useLaunchSequenceStore } from './launchSequence'
import { useSystemStore } from './system'

interface StaffState {
  info?: StaffInfo
  token: string
  /** Milliseconds since 1970. */
  lastLoginTimestamp?: number
  /** Ids of the favourite exam questions. They outlast a sign-out. */
  collectQuestion: string[]
}

interface SignIn {
  requestData: SignInData
  requestConfig?: TransferConfig
  /** Shows nothing. An expired token still leads to the sign-in page. */
  silence?: boolean
}

/** The signed-in staff member. */
export const useStaffStore = defineStore('staff', {
  state: (): StaffState => ({ info: undefined, token: '', lastLoginTimestamp: undefined, collectQuestion: [] }),
  getters: {
    avatar: ({ info }) => avatarURL(info?.headimgurl),
    isCollectQuestionId:
      ({ collectQuestion }) =>
      (id?: string) =>
        notEmptyInput(id) && collectQuestion.includes(id as string),
  },
  actions: {
    async login({ requestData, requestConfig, silence }: SignIn): Promise<APIStatus> {
      const auto = silence ? { toast: { tokenExpired: true } } : true
      const { status, response } = await login(requestData, undefined, requestConfig, auto)
      if (status.success) {
        const { reportStaffGpsLocation, reportStaffGpsInterval } = response.data
        this.recordSignIn(response.data)
        useSystemStore().updateRemotePreferences({ reportStaffGpsLocation, reportStaffGpsInterval })
      }
      return status
    },
    loginWithMobileAndPassword({ mobile, password }: { mobile: string; password: string }) {
      return this.login({ requestData: { mode: 'password', mobile, password } })
    },
    loginWithMobileAndSMS({ mobile, sms }: { mobile: string; sms: string }) {
      return this.login({ requestData: { mode: 'code', mobile, code: sms } })
    },
    loginWithToken({ token }: { token: string }) {
      const requestConfig = { request: { timeout: 15_000 } }
      return this.login({ requestData: { mode: 'token', token }, requestConfig, silence: true })
    },
    loginWithWeixinCode({ code }: { code: string }) {
      return this.loginWithAccount('weixin', weixinLogin({ code }, undefined, undefined, false))
    },
    loginWithAppleId({ userInfo }: { userInfo: AppleUserInfo }) {
      return this.loginWithAccount('apple', appleLogin(userInfo, undefined, undefined, false))
    },
    async loginWithAccount(type: BindingForm['from'], call: Promise<APIResult<Session | UnboundAccount>>) {
      const { status, response } = await showProcessing(call)
      if (status.success && response.code === 1) {
        this.recordSignIn(response.data as Session)
        useLaunchSequenceStore().gotoIndex()
      } else if (status.success && response.code === 2) {
        const { key } = response.data as UnboundAccount
        open({ url: `${AppBindAndLoginPagePath}?key=${encodeURIComponent(key)}&type=${type}` })
      }
      return status
    },
    loginWithWeixinAndBind(form: BindingForm) {
      return this.bindAccount(weixinBind(form, undefined, undefined, false))
    },
    loginWithAppleAndBind(form: BindingForm) {
      return this.bindAccount(appleBind(form, undefined, undefined, false))
    },
    async bindAccount(call: Promise<APIResult<Session>>) {
      const { status, response } = await showProcessing(call)
      if (status.success) {
        this.recordSignIn(response.data)
        useLaunchSequenceStore().gotoIndex()
      }
      return { fail: status.fail, msg: response.msg }
    },
    recordSignIn({ staff, token }: Session) {
      this.$patch((state) => {
        state.info = staff
        state.token = token
        state.collectQuestion = [...(staff.exam?.favorite ?? [])]
        state.lastLoginTimestamp = Date.now()
      })
      setToken(token)
    },
    logout() {
      this.$patch({ info: undefined, token: '', lastLoginTimestamp: undefined })
      // Still carries the token.
      logout()
      clearToken()
      useLaunchSequenceStore().reset()
      relaunch({ url: AppLoginPagePath })
    },
    updateAvatar({ url }: { url: string }) {
      if (this.info) this.info = { ...this.info, headimgurl: url }
    },
    collectQuestionChange({ id, type }: { id: string; type: boolean }) {
      this.collectQuestion = type
        ? [...this.collectQuestion, id]
        : this.collectQuestion.filter((collected) => collected && collected !== id)
    },
  },
})

async function showProcessing<Answer>(call: Promise<Answer>): Promise<Answer> {
  loading.show({ title: '处理中...', mask: true })
  const answer = await call
  loading.hide()
  return answer
}
