/*
 * Gives one typed call for the office's option lists. The `name` in a request picks an entry of
 * `OfficeLists`, and that entry decides both which other fields must be sent and what comes back.
 */
import type { ListSearch, TeamChoice } from '../common'
import { type APIResult, type CallOptions, createAPI, type PagingReply, type Sparse } from '../createAPI'
import type { DetailedTypes, LinkedApplication, LinkedContract, OfficeApplicationTypeNode } from './applicationRecords'

/** The office's option lists by name: the fields each takes, and its answer. */
interface OfficeLists {
  applicationType: { fields: { filter?: { type: string[] } }; answer: OfficeApplicationTypeNode[] }
  applicationNextLevelInfo: { fields: { filter: { id?: string } }; answer: DetailedTypes }
  application: { fields: unknown; answer: PagingReply<LinkedApplication> }
  contract: { fields: { __type: 'pay'; searchKeywords?: string }; answer: PagingReply<LinkedContract> }
  team: { fields: { extra: 'lookContent' }; answer: PagingReply<TeamChoice> }
}

/**
 * The cast below is what links request and answer, so a wrong entry in `OfficeLists` goes
 * unnoticed by the compiler.
 */
type GetList = <Name extends keyof OfficeLists>(
  data: { name: Name } & ListSearch & OfficeLists[Name]['fields'],
  ...options: CallOptions
) => Promise<APIResult<Sparse<OfficeLists[Name]['answer']>>>

export const getList = createAPI('/weixin/videru.office.common/getList', createAPI.autoConfig.silentSuccess) as GetList
