import { createAPI, type Reference } from '../createAPI'

interface Department {
  id: string
  fid?: string
  name?: string
}

/** Somebody of the company as the directory lists them. */
export interface Contact {
  id: string
  name?: string
  mobile?: string
  /** Path on the server. */
  headimgurl?: string
  /** The department, with the way to it from the top. */
  clientTeam?: { name?: string; top?: Department[] }
  /** The name in Latin letters. */
  PY?: { str?: string | string[] }
}

/** Times are unix seconds, 0 when not set. The server takes days: "YYYY-MM-DD", or an empty text. */
export interface ContactRecord {
  id?: string
  name?: string
  /** 1 for a man, 0 for a woman. */
  sex?: number
  headimgurl?: string
  mobile?: string
  moreContact?: string[]
  account?: string
  password?: string
  clientTeam?: Partial<Department> & { str?: string; top?: Department[] }
  place?: Reference
  joinDay?: number | string
  /** End of the labour contract. */
  endLaborDay?: number | string
  /** End of the insurance. */
  endSafeDay?: number | string
  card?: ContactCard[]
  /** What the post asks of its holder. */
  duty?: string
}

export interface ContactCard {
  type?: Reference
  code?: string
  endTime?: number | string
}

export interface ContactInfo {
  /** Whether the viewer manages this record. */
  isManager?: boolean
  staff?: ContactRecord
}

interface ContactOptions {
  teams?: (Department & { level?: number; mergeName?: string[] })[]
  cardType?: { id: string; title?: string }[]
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.team/'

export const getList = createAPI<undefined, Contact[]>(`${path}getContactList`, silentSuccess)
export const getInfo = createAPI<{ id: string }, ContactInfo>(`${path}getContactInfo`, silentSuccess)
export const add = createAPI<ContactRecord, unknown>(`${path}addContact`, true)
export const edit = createAPI<ContactRecord, unknown>(`${path}editContact`, true)
export const del = createAPI<{ id: string }, unknown>(`${path}delContact`, true)
export const init = createAPI<undefined, ContactOptions>(`${path}initContact`, silentSuccess)
