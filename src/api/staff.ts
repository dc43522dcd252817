import { createAPI, type Reference, RequestMethods } from './createAPI'

/** The signed-in staff member as the sign-in answers it. */
export interface StaffInfo {
  id: string
  name?: string
  mobile?: string
  /** Path on the server. */
  headimgurl?: string
  /** The company. */
  client?: { id: string }
  /** The department, with the path to it from the top. */
  clientTeam?: { id: string; top?: { id: string; fid?: string; name?: string }[] }
  area?: { id: string; str: string }
  /** The post in the company. */
  place?: { id: string; str: string }
  /** The platform under whose id other records list the accounts bound to it. */
  platformId?: string
  isManager?: boolean
  /** Ids of `StaffWorkPermissions`. */
  workPermissions?: string[]
  weixinBindInfo?: AccountBinding
  appleBindInfo?: AccountBinding
  exam?: { favorite?: string[] }
}

interface AccountBinding {
  openid?: string
  nickname?: string
}

/** The company with its settings. */
export interface ClientCustomConfig {
  name?: string
  gps?: { location?: { lat?: number; lng?: number }; formatted_address?: string }
  /** A tap on an elevator offers what a scan of its code does. */
  isQrcode?: boolean | number
  /** Where the photos and the videos of orders may come from */
  uploadType?: Reference
  videoUploadType?: Reference
  locationProof?: {
    /** The types of order that have it */
    options?: Record<string, boolean | number | undefined>
    force?: boolean | number
    minimumImageCount?: number
    /** Minutes */
    availableTimeout?: number
  }
}

export const findClient = createAPI<undefined, ClientCustomConfig>(
  '/weixin/staff/findClient',
  createAPI.autoConfig.silentSuccess,
)
/** Tells the server where push messages for the signed-in staff member go. */
export const editAppPushCid = createAPI<{ cid: string }, unknown>(
  '/weixin/staff/editAppPushCid',
  createAPI.autoConfig.muted,
)
/** Answers the path of the new avatar. */
export const uploadHeadimgurl = createAPI<undefined, string>(
  '/weixin/staff/uploadHeadimgurl',
  RequestMethods.upload,
  true,
)
