/*
 * Makes a set of project calls for whatever prefix it is given, so that two parts of the program
 * can share request and reply types while talking to different addresses. Several calls hit the
 * same address and differ only in `__type`, which is either injected here or chosen by the caller.
 * The factory keeps no state: each run returns a new object of calls.
 */
import { getList as common, type ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type {
  OtherInfoBlock,
  OtherInfoPage,
  ProjectElevator,
  ProjectLinkManRecord,
  ProjectOtherInfoReply,
  SalesClientRecord,
  SalesProjectRecord,
  StaffContact,
  StoredFile,
  StoredImage,
} from './records'

/**
 * Required fields with null or an empty list for what was left blank, unlike `SalesProjectRecord`,
 * where such fields may be absent. `client` and the templates go as references, contacts as whole
 * records.
 */
export interface NewProject {
  name: string
  remark: string
  chargeMan_sale: StaffContact[]
  chargeMan_install: StaffContact[]
  linkMan: ProjectLinkManRecord[]
  client: Reference | null
  trackTemplate: Reference | null
  installTemplate: Reference | null
  business: Reference[]
}

/** What can be saved by itself */
export type ProjectField =
  | 'name'
  | 'oldName'
  | 'business'
  | 'level'
  | 'address'
  | 'remark'
  | 'chargeMan_sale'
  | 'chargeMan_install'
  | 'linkMan'
  | 'client'
  | 'linkClient'

/** Carries the field that was saved. Linked clients may also come bare. */
export type SavedField = Partial<SalesProjectRecord> | SalesClientRecord[]

/**
 * `__type` picks the list that is wanted and is the only required field; the others narrow the
 * choice or name the page that asks.
 */
export interface Lookup {
  __type: 'level' | 'client' | 'trackTemplate' | 'installTemplate' | 'reason' | 'installElevator'
  __page?: 'list' | 'editLevel' | 'form' | 'edit' | 'cancel'
  clientId?: string
  projectId?: string
  elevatorIds?: string[]
  isEdit?: boolean
}

/** Levels and reasons have a title, elevators a number and a model, all others a name. */
export interface LookupRow {
  id: string
  name?: string
  title?: string
  number?: string
  model?: string
}

type Id = { id: string }
/**
 * Exported because the sales modules build further calls that are told apart by `__type` in the
 * same way.
 */
export type Typed = { __type: string }

const { silentSuccess } = createAPI.autoConfig

/**
 * The template at the end expands to three names: "cancelBox.reason", "cancelBox.inUser" and
 * "cancelBox.time".
 */
type ProjectFilterName =
  | 'name'
  | 'client'
  | 'area'
  | 'level'
  | 'lastTrack'
  | 'installProgressRemark'
  | `cancelBox.${'reason' | 'inUser' | 'time'}`

/** The operations that sales and installation have alike, each below a prefix of its own. */
export function projectCalls(prefix: string) {
  // Nothing is put between prefix and name, so the prefix must bring its own separator:
  // "/v5/weixin.saleservice." gives "/v5/weixin.saleservice.project/init". Lookups and both
  // project uploads share this address.
  const initPath = `${prefix}project/init`
  // Four calls read from here. Without a `__type` the answer is the project itself; "elevator"
  // gives its elevators and "others" the four further blocks together. `getOthersPage` names a
  // single block and gets just a page of that one. Note that `getElevators` sends the project as
  // `projectId`, the others as `id`.
  const infoPath = `${prefix}project/getInfo`
  // Saving a client and uploading its image use the same address; the upload is marked by its
  // `__type`.
  const clientPath = `${prefix}module.client/edit`
  return {
    common,
    init: createAPI<Lookup & ListSearch, LookupRow[] | PagingReply<LookupRow>>(initPath, silentSuccess),
    getList: createAPI<ListRequest<Typed, ProjectFilterName>, PagingReply<SalesProjectRecord>>(
      `${prefix}project/getList`,
      silentSuccess,
    ),
    getInfo: createAPI<Id, SalesProjectRecord>(infoPath, silentSuccess),
    getElevators: injectAPIData(createAPI<Typed & { projectId: string }, ProjectElevator[]>(infoPath, silentSuccess), {
      __type: 'elevator',
    }),
    getOthers: injectAPIData(createAPI<ListRequest<Typed & Id>, ProjectOtherInfoReply>(infoPath, silentSuccess), {
      __type: 'others',
    }),
    getOthersPage: createAPI<ListRequest<Id & { __type: OtherInfoBlock }>, OtherInfoPage>(infoPath, silentSuccess),
    add: createAPI<NewProject, unknown>(`${prefix}project/add`, true),
    edit: createAPI<{ projectId: string; __field: ProjectField }, SavedField>(`${prefix}project/edit`, true),
    cancel: createAPI<Id & { cancelId: Reference | null; remark: string }, unknown>(`${prefix}project/cancel`, true),
    addClient: createAPI<{ name?: string; number?: string; addScene?: 'add_project' }, unknown>(
      `${prefix}module.client/add`,
      true,
    ),
    editClient: createAPI<SalesClientRecord, SalesClientRecord>(clientPath, true),
    editClientUpload: injectAPIData(
      createAPI<Typed, StoredImage | StoredImage[]>(clientPath, 'upload2', silentSuccess),
      {
        __type: 'upload',
      },
    ),
    addLevel: createAPI<{ title: string; __type: 'add' }, unknown>(`${prefix}module.typeconfig/projectLevel`, true),
    followupAdd: createAPI<object, unknown>(`${prefix}followup/add`, true),
    upload: injectAPIData(createAPI<Typed, StoredImage[]>(initPath, 'upload2', silentSuccess), { __type: 'upload' }),
    fileUpload: createAPI<object, StoredFile[]>(initPath, 'upload', true),
  }
}

/**
 * Derived from the factory, so a call added or changed there shows up here without a second
 * declaration.
 */
export type ProjectCalls = ReturnType<typeof projectCalls>
