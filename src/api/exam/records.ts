import type { Reference } from '../createAPI'

export interface QuestionImage {
  url?: string
}

export interface QuestionOption {
  name?: string
  /** 1, "1" or true where the option is correct */
  val?: number | string | boolean
  /** Whether the user had chosen it */
  selected?: boolean
}

export interface ExamQuestion {
  id: string
  title?: string
  imageList?: QuestionImage[]
  /** Five at most */
  options?: QuestionOption[]
  explain?: string
  /** In the bank and the favourites: how often it was answered, and the percentage of right answers */
  number?: number
  percent?: number
}

/** One question of a paper log or of a daily set. */
export interface ExamAnswerEntry {
  id: string
  question?: ExamQuestion
  /** The letters that were submitted */
  answer?: string[]
  submitTime?: number
  /** The server's verdict */
  status?: boolean | number
  total?: {
    all?: { number?: number; percent?: number }
    person?: { number?: number; rightNumber?: number; percent?: number }
  }
}

export interface QuestionCounts {
  number?: number
  answeredNumber?: number
  rightNumber?: number
  errorNumber?: number
  unansweredNumber?: number
}

/** What somebody has answered in one go: a paper, or a daily set. */
export interface AnswerLog {
  id: string
  staff?: Reference
  /** When it was issued */
  inTime?: number
  /** Seconds spent on it */
  diffTime?: number
  questions?: QuestionCounts & { list?: ExamAnswerEntry[] }
}

export interface Paper {
  id: string
  title?: string
  type?: Reference
  questionNum?: number
}

export interface Answer {
  /** Of the entry */
  id: string
  answer: string[]
}

export interface AnswerVerdict {
  isFinish?: boolean
  /** The answered entry, or the whole set once that is finished. A paper tells nothing before its time is over. */
  result?: ExamAnswerEntry & AnswerLog
}

export interface FavoriteMark {
  /** Of the question */
  id: string
  status: 0 | 1
}
