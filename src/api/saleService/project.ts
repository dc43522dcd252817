/*
 * Builds the sales set of project calls from the shared factory and adds what is declared for
 * sales alone: the visits of a project, its progress through the stages of a template, and a
 * preview of such a template. Progress operations share one address, where the injected `__type`
 * selects what is done.
 */
import { createAPI, type ListRequest } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import { projectCalls, type Typed } from './projectCalls'
import type { ProjectTrack, StoredFile, TrackTemplateRecord, VisitRecord } from './records'

const prefix = '/v5/weixin.saleservice.'
const { silentSuccess, silentWrite } = createAPI.autoConfig

export const salesCalls = projectCalls(prefix)

/** The right to see what a project has earned, in both families. It names no call. */
export const profitRight = '/v5/weixin.saleservice.project/getInfo_others_profit'

/**
 * Asks the address of `getInfo`, but `__type` turns the answer into a list of visits, hence a
 * separate call with its own reply type.
 */
export const getVisits = injectAPIData(
  createAPI<ListRequest<Typed & { id: string }>, VisitRecord[]>(salesCalls.getInfo.url, silentSuccess),
  { __type: 'followup' },
)

/**
 * Serves every progress operation, so only `projectId` is required; the compiler will not notice
 * when an operation lacks, say, its `stageId`.
 */
interface TrackRequest extends Typed {
  projectId: string
  stageId?: string
  optionId?: string
  checked?: 0 | 1
  reason?: string | null
  templateId?: string
  docTypeId?: string
  /** Of a document */
  id?: string
  name?: string
}

const trackTemplate = createAPI<TrackRequest, ProjectTrack>(`${prefix}project/trackTemplate`, silentWrite)
export const trackCheck = injectAPIData(trackTemplate, { __type: 'check' })
export const trackChangeStage = injectAPIData(trackTemplate, { __type: 'changeStage' })
export const trackChangeTemplate = injectAPIData(trackTemplate, { __type: 'change' })
export const trackDocEdit = injectAPIData(trackTemplate, { __type: 'docEdit' })
export const trackDocDel = injectAPIData(trackTemplate, { __type: 'docDel' })
/**
 * Cannot reuse `trackTemplate` itself, since it uploads and answers the stored files instead of
 * the track. Reading the address from `trackTemplate.url` keeps both on one path.
 */
export const trackDocUpload = injectAPIData(
  createAPI<TrackRequest, StoredFile[]>(trackTemplate.url, 'upload2', silentWrite),
  { __type: 'docUpload' },
)

const preview = createAPI<Typed & { id: string }, TrackTemplateRecord>(`${prefix}project/preview`, silentSuccess)
export const trackTemplatePreview = injectAPIData(preview, { __type: 'track' })
