/*
 * Works out where an exam plan stands and which two actions its row offers. `planRow` adds the
 * status and the counts to the plan, and `planActions` decides from these alone, so a row keeps
 * the status of the moment it was made.
 */
import dayjs from 'dayjs'
import type { ExamPlan } from '@/api/exam/paperlog'
import type { Tag } from '@/utils/enums/colors'

export const PlanStatus = {
  waiting: { id: '0', str: '未开始', class: 'green' },
  running: { id: '1', str: '考试中', class: 'red' },
  ended: { id: '2', str: '已结束', class: 'gray' },
} as const satisfies Record<string, Tag & { id: string }>

export interface PlanRow extends ExamPlan {
  status: keyof typeof PlanStatus
  questionNum: number
  answeredNumber: number
}

function statusAt(now: number, { startTime, endTime }: ExamPlan): PlanRow['status'] {
  if (!startTime || !endTime) return 'waiting'
  // The end is tested first and belongs to 'ended': a plan from 100 to 200 still runs at 199, but
  // not at 200.
  if (now >= endTime) return 'ended'
  return now >= startTime ? 'running' : 'waiting'
}

export function planRow(plan: ExamPlan, now = dayjs().unix()): PlanRow {
  return {
    ...plan,
    status: statusAt(now, plan),
    questionNum: plan.paper?.questionNum ?? 0,
    answeredNumber: plan.paperlog?.questions?.answeredNumber ?? 0,
  }
}

interface PlanAction {
  label: string
  path: `pages/exam/paper/${'info' | 'score' | 'ranking'}`
  enabled: boolean
}

/** What can be done with a plan that has begun. */
export function planActions({ status, answeredNumber, questionNum }: PlanRow): PlanAction[] {
  const isRunning = status === 'running'
  // With 4 of 10 answered the paper can be continued. With 10 of 10 it is closed, even while time
  // is left.
  const isOpen = isRunning && answeredNumber !== questionNum
  const hasAnswers = answeredNumber > 0
  // The first action leads to the paper or to its score, never both. The ranking stays disabled
  // while the paper is open.
  return [
    isOpen
      ? { label: hasAnswers ? '继续答题' : '开始答题', path: 'pages/exam/paper/info', enabled: true }
      : { label: '考试成绩', path: 'pages/exam/paper/score', enabled: isRunning || hasAnswers },
    { label: '排行榜', path: 'pages/exam/paper/ranking', enabled: !isOpen },
  ]
}
