import type { LoadedRecord } from '@/mixins/useRecord'
import type { ExamQuestionView } from './questionView'

/** Where the question page takes its questions from. */
export interface QuestionSet {
  /** From 0 */
  position: number
  /** One for each question, undefined while it isn't loaded */
  readonly views: readonly (ExamQuestionView | undefined)[]
  /** The question at the position */
  readonly current: LoadedRecord<ExamQuestionView>
}

/**
 * What shows below the options. `verdict`: right or wrong, figures and explanation. `peek`: the correct letters and the
 * explanation. `reading`: the same with everybody's figures, and the correct options marked.
 */
export type Reveal = 'verdict' | 'peek' | 'reading'
