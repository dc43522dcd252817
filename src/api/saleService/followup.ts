/*
 * Declares the calls with which sales staff record visits to clients and read them back. `init`
 * serves the choices for the form, the two uploads store images and files, and `add` sends the
 * finished visit. The uploads have no address of their own: they go to that of `init`, and the
 * injected `__type` tells them apart.
 */
import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { Typed } from './projectCalls'
import type { ProjectLinkManRecord, StoredFile, StoredImage, VisitRecord } from './records'

/**
 * `images` and `files` take records of the kinds that `upload` and `filesUpload` answer, so
 * uploading comes before `add`.
 */
export interface NewVisit {
  images: StoredImage[]
  files: StoredFile[]
  content: string
  /** YYYY-MM-DD */
  nextTime: string | null
  project: Reference | null
  linkMan: ProjectLinkManRecord | null
}

/** A project with its client, a client, or a contact person */
export interface VisitChoice extends ProjectLinkManRecord {
  id: string
  client?: Reference
}

/**
 * Both ends must be present in a request, with null for one that has no day.
 */
type Days = { min: string | null; max: string | null }

const path = '/v5/weixin.saleservice.followup/'
const { silentSuccess } = createAPI.autoConfig

/**
 * The answer is either a bare array or a page of rows, so a caller has to tell the two apart
 * before reading it.
 */
export const init = createAPI<
  ListSearch & { __type: 'project' | 'client' | 'linkMan'; project?: string },
  VisitChoice[] | PagingReply<VisitChoice>
>(`${path}init`, silentSuccess)

type VisitFilterName = 'client' | 'project' | 'linkMan' | 'lastTrack' | 'staff'

export const getList = createAPI<
  ListRequest<{ inTime: Days; nextTime: Days }, VisitFilterName>,
  PagingReply<VisitRecord>
>(`${path}getList`, silentSuccess)
export const getInfo = createAPI<{ id: string }, VisitRecord>(`${path}getInfo`, silentSuccess)
export const add = createAPI<NewVisit, unknown>(`${path}add`, true)
export const upload = injectAPIData(createAPI<Typed, StoredImage[]>(init.url, 'upload2', silentSuccess), {
  __type: 'upload',
})
export const filesUpload = injectAPIData(createAPI<Typed, StoredFile[]>(init.url, 'upload2', silentSuccess), {
  __type: 'filesUpload',
})
export const addProjectLinkMan = createAPI<ProjectLinkManRecord & { project: string }, unknown>(
  `${path}addProjectLinkMan`,
  true,
)
