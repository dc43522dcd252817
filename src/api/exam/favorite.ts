import { createAPI, type ListRequest, type Reference } from '../createAPI'
import type { ExamQuestion, FavoriteMark } from './records'

export interface FavoriteQuestionRow {
  /** Of the question */
  id: string
  title?: string
  type?: Reference
}

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.exam.favorite/'

export const getList = createAPI<ListRequest<unknown, 'title' | 'type'>, FavoriteQuestionRow[]>(
  `${path}getList`,
  silentSuccess,
)
export const getFavoriteInfo = createAPI<{ id: string }, ExamQuestion>(`${path}getInfo`, silentSuccess)
export const submitFavoriteQuestion = createAPI<FavoriteMark, unknown>(`${path}submitFavoriteQuestion`, true)
