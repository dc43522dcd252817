import { createAPI, type Reference, RequestMethods } from './createAPI'

/** A folder's password, as far as it is known. It stays in memory, and travels in the bodies of requests only. */
export interface ProtectCipher {
  value: string
  /** Handed on from the folder that a page shows */
  inherit?: true
}

export interface Protected {
  protectCipher: ProtectCipher
}

/** 0 is the top level. */
export type FolderId = string | 0

export interface Placed {
  /** One of `FilecabinetSpecialAttributeTypes` */
  attributeType?: { id: string }
  /** The folders from the top down, followed by the item itself */
  path?: { str: string }[]
}

export interface FilecabinetItemRecord extends Placed {
  id: string
  /** The name; that of a file with its extension */
  text?: string
  url?: string
  /** One of `FilecabinetItemTypes` */
  type?: { id: string }
  /** Unix seconds */
  upTime?: number
}

export interface FilecabinetFolderRecord extends Placed {
  text?: string
  /** Who has made it */
  client?: { staff?: { str: string } }
  /** Unix seconds */
  inTime?: number
  protect?: { method?: string }
  allowType?: Reference
  /** Who may see it. A public folder has here the limit of the one above it. */
  allowItems?: Reference[]
}

export interface FolderSettings {
  text: string
  /** A `cipher` of null leaves the password as it is. */
  protect: { method: string; cipher: string | null }
  allowType: Reference
  allowItems: Reference[] | null
}

/** The parent of a new folder, or the folder that is edited */
export interface FolderTarget {
  fid?: FolderId
  id?: string
}

interface Listing {
  /** The listed folder itself */
  info?: Placed
  list?: FilecabinetItemRecord[]
}

type Item = Protected & { id: string }
type Folder = Protected & FolderTarget & FolderSettings

// A refusal for the password is no failure to be shown: the pages report the failures of these calls themselves.
const { muted, selfManaged, silentSuccess } = createAPI.autoConfig
const write = { ...selfManaged, writes: true } as const
const path = '/weixin/videru.filecabinet/'

export const getList = createAPI<Protected & { fid: FolderId; keywords?: string }, Listing>(`${path}getList`, muted)
export const getFolderInfo = createAPI<Item, FilecabinetFolderRecord>(`${path}getFolderInfo`, selfManaged)
export const createFolder = createAPI<Folder, unknown>(`${path}createFolder`, write)
export const editFolder = createAPI<Folder, unknown>(`${path}editFolder`, write)
export const renameItem = createAPI<Item & { text: string }, unknown>(`${path}renameItem`, write)
export const delItem = createAPI<Item, unknown>(`${path}delItem`, write)
export const uploadFile = createAPI<{ fid: FolderId }, unknown>(`${path}uploadImage`, RequestMethods.upload2, true)
export const previewFrame = createAPI<Item & { url: string; fileName: string }, unknown>(
  `${path}previewFrame`,
  silentSuccess,
)
