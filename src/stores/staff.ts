import { defineStore } from 'pinia'
import { type APIResult, type APIStatus, clearToken, dataOf, setToken } from '@/api/createAPI'
import { doubts } from '@/api/doubts'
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
import type { TransferConfig } from '@/platform/http'
import { open, relaunch } from '@/platform/shell'
import { AppBindAndLoginPagePath, AppLoginPagePath } from '@/utils/environments'
import { notEmptyInput, showLoading } from '@/utils/helpers/common'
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
    /** Tells what the user has decided from what a colleague has. Where a record names nobody, it may be the user. */
    isOwn:
      ({ info }) =>
      (decider?: { id?: string; mobile?: string }) =>
        decider?.id ? decider.id === info?.id : !decider?.mobile || decider.mobile === info?.mobile,
  },
  actions: {
    async login({ requestData, requestConfig, silence }: SignIn): Promise<APIResult<Partial<Session>>> {
      const auto = silence ? { toast: { tokenExpired: true } } : true
      const result = await login(requestData, undefined, requestConfig, auto)
      const answer = dataOf(result)
      // A token is tried again while the sign-in page is open, where somebody else may have signed in.
      const isOvertaken = requestData.mode === 'token' && requestData.token !== this.token
      if (!isSession(answer) || isOvertaken) return { ...result, status: failureOf(result) }
      const { reportStaffGpsLocation, reportStaffGpsInterval } = answer
      this.recordSignIn(answer)
      useSystemStore().updateRemotePreferences({ reportStaffGpsLocation, reportStaffGpsInterval })
      return result
    },
    async loginWithMobileAndPassword({ mobile, password }: { mobile: string; password: string }) {
      return (await this.login({ requestData: { mode: 'password', mobile, password } })).status
    },
    async loginWithMobileAndSMS({ mobile, sms }: { mobile: string; sms: string }) {
      return (await this.login({ requestData: { mode: 'code', mobile, code: sms } })).status
    },
    /** Answers the whole result, which tells a refusal from a silence. */
    loginWithToken({ token }: { token: string }) {
      const requestConfig = { request: { timeout: 15_000 } }
      return this.login({ requestData: { mode: 'token', token }, requestConfig, silence: true })
    },
    loginWithWeixinCode({ code }: { code: string }) {
      return this.loginWithAccount('weixin', weixinLogin({ code }, false))
    },
    loginWithAppleId({ userInfo }: { userInfo: AppleUserInfo }) {
      return this.loginWithAccount('apple', appleLogin(userInfo, false))
    },
    async loginWithAccount(type: BindingForm['from'], call: Promise<APIResult<Partial<Session & UnboundAccount>>>) {
      const result = await showProcessing(call)
      const { status, response } = result
      const answer = dataOf(result)
      if (response.code === 1) {
        if (!isSession(answer)) return failureOf(result)
        this.recordSignIn(answer)
        useLaunchSequenceStore().gotoIndex()
      } else if (response.code === 2) {
        if (!answer?.key) return failureOf(result)
        open({ url: `${AppBindAndLoginPagePath}?key=${encodeURIComponent(answer.key)}&type=${type}` })
      }
      return status
    },
    loginWithWeixinAndBind(form: BindingForm) {
      return this.bindAccount(weixinBind(form, false))
    },
    loginWithAppleAndBind(form: BindingForm) {
      return this.bindAccount(appleBind(form, false))
    },
    async bindAccount(call: Promise<APIResult<Partial<Session>>>) {
      const result = await showProcessing(call)
      const answer = dataOf(result)
      const { msg } = result.response
      if (!isSession(answer)) return { fail: failureOf(result).fail, msg }
      this.recordSignIn(answer)
      useLaunchSequenceStore().gotoIndex()
      return { fail: result.status.fail, msg }
    },
    recordSignIn({ staff, token }: Session) {
      // After an expired sign-in it may be somebody else.
      if (staff.id !== this.info?.id) doubts.clear()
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
      // Neither the app's icon nor the next user shows the number of this one.
      useSystemStore().updateUnreadCount(0)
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

function isSession<Answer extends Partial<Session>>(answer?: Answer): answer is Answer & Session {
  return Boolean(answer?.staff && answer.token)
}

/** A success that brings no session has signed nobody in. */
function failureOf({ status }: APIResult<unknown>): APIStatus & { success: false } {
  return { ...status, success: false, fail: status.fail || { expected: false, unexpected: true } }
}

function showProcessing<Answer>(call: Promise<Answer>): Promise<Answer> {
  return call.finally(showLoading({ title: '处理中...', mask: true }))
}
