import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { ExamQuestion, FavoriteMark, QuestionImage } from './records'

export interface QuestionTypeRecord {
  id: string
  name?: string
  /** Its questions, in the order of browsing */
  items?: { id: string }[]
}

export interface NewQuestion {
  title: string
  imageList: QuestionImage[]
  explain: string
  type: Reference | null
  options: { name: string; val: boolean }[]
}

type Named = { id: string; name?: string }
type Choices = PagingReply<Named> | Named[]

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/weixin/videru.exam.question/'

export const questionTypeList = createAPI<ListRequest, QuestionTypeRecord[]>(`${path}getList`, silentSuccess)
export const questionInfo = createAPI<{ id: string }, ExamQuestion>(`${path}getInfo`, silentSuccess)
export const submitFavoriteQuestion = createAPI<FavoriteMark, unknown>(`${path}submitFavoriteQuestion`, true)
/** Answers the id of the new question. */
export const questionAdd = createAPI<NewQuestion, string>(`${path}add`, silentWrite)
export const getTypeList = createAPI<ListSearch, Choices>(`${path}getTypeList`, silentSuccess)
export const getDailyLabelList = createAPI<ListSearch, Choices>(`${path}getDailyLabelList`, silentSuccess)
export const addToDaily = createAPI<{ id: string; labels: string[] }, unknown>(`${path}addToDaily`, true)
export const upload = injectAPIData(createAPI<object, QuestionImage[]>(questionAdd.url, 'upload2', silentSuccess), {
  __type: 'upload',
})
