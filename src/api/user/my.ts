import { createAPI, type ListRequest } from '../createAPI'

/** An automatic message of the server. Its switches are 1 or 0, its time are two-digit texts. */
export interface Reminder {
  id: string
  str?: string
  canPush?: number
  /** Also when there is nothing to report */
  canZero?: number
  hour?: string
  minute?: string
}

/** What the company has stopped for everybody is false. */
export type PushSwitch = Partial<
  Record<
    'maintainRequireToday' | 'maintainExceed' | 'maintainRequireTomorrow' | 'maintainNextMonth' | 'maintainToday',
    boolean
  >
>

interface ReminderSettings {
  remindType?: Reminder[]
  /** What the user has set, by the ids of the types */
  remind?: Reminder[]
  pushSwitch?: PushSwitch
}

type ReminderChange = { id: string } & (
  | { type: 'canPush' | 'canZero'; status: 0 | 1 }
  | { hour: string; minute: string }
)

export interface UpdateLog {
  id?: string
  title?: string
  /** Unix seconds */
  pubdate?: number | string
  /** As it is shown */
  inTime?: string
  /** HTML */
  content?: string
}

/** Who helps the company with the app */
export interface ServiceContact {
  name?: string
  phone?: string
  /** Path of a picture on the server */
  wxQrcode?: string
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.main.my/'

export const init = createAPI<undefined, ReminderSettings>(`${path}init`, silentSuccess)
export const jurisdiction = createAPI<ReminderChange, unknown>(`${path}jurisdiction`, true)
export const getUpdateLogList = createAPI<ListRequest, { list?: UpdateLog[] }>(`${path}getUpdateLogList`, silentSuccess)
export const service = createAPI<undefined, ServiceContact>(`${path}service`, silentSuccess)
