import type { Reference } from './reference'

export interface Department {
  id: string
  name: string
  /** The department above, "0" at the top. */
  fid: string
  level: number
  /** The names from the top department down to this one. */
  mergeName: string[]
}

interface Binding {
  openid: string
  nickname: string
}

export interface Staff {
  id: string
  name: string
  mobile: string
  headimgurl: string
  status: Reference
  client: Reference
  /** The department with the way to it from the top. */
  clientTeam: { id: string; name: string; top: { id: string; fid: string; name: string }[] }
  place: Reference
  area: Reference
  platformId: string
  isManager: boolean
  workPermissions: string[]
  weixinBindInfo: Binding | null
  appleBindInfo: Binding | null
  exam: { favorite: string[] }
}

export const storekeepersPlace = '库管员'
export const keepsStores = ({ place }: Staff) => place?.str === storekeepersPlace

/** The business areas whose panels somebody may open, in the order shown */
export function entriesOf(staff: Staff): string[] {
  if (staff.isManager) return ['videru', 'storage', 'oa', 'accountant', 'saleService', 'installService']
  return keepsStores(staff) ? ['storage', 'oa'] : ['videru', 'storage', 'oa']
}
