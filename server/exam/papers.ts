/*
 * Builds the exams of a company: papers made of bank questions, plans that set when a paper can be
 * taken, and logs of who took it. A log is started by begin, which looks up the questions of the
 * plan's paper and has the answers module issue them. The sample logs take the same way and are
 * then filled in with a chosen number of mistakes.
 */
import { timeOf } from '../clock'
import { Collection } from '../collection'
import type { Reference } from '../reference'
import { shared } from '../shared'
import { answersOf, fillIn, type Log, summaryOf } from './answers'
import { bankOf, type Question } from './bank'

interface Paper {
  id: string
  title: string
  type: Reference
  questionNum: number
}

export interface Plan {
  id: string
  paper: Paper
  startTime: number
  endTime: number
}

export interface PaperLog extends Log {
  id: string
  plan: Plan
}

export const paperSummaryOf = (log: PaperLog) => ({ ...summaryOf(log), plan: log.plan, paper: log.plan.paper })

/** The exams, each planned for all who are in service: one to come, one running and two that are over. */
export const examsOf = shared((company) => {
  const papers = new Collection<Paper>('papers')
  const plans = new Collection<Plan>('examPlans')
  const logs = new Collection<PaperLog>('paperLogs')
  // Keyed by the paper object itself, so begin needs a plan that holds the very paper made by
  // write.
  const questionsOf = new Map<Paper, Question[]>()

  function write(title: string, typeName: string): Paper {
    // The type name must match one in the bank: the paper takes its type from the first question
    // found.
    const questions = bankOf(company).questions.rows.filter(({ type }) => type.str === typeName)
    const paper = papers.add({ title, type: questions[0]!.type, questionNum: questions.length })
    questionsOf.set(paper, questions)
    return paper
  }
  // Negative days lie ahead: 1 and -3 mean from yesterday 09:00 until 18:00 in three days. Without
  // a last day the exam ends on the day it starts.
  const schedule = (paper: Paper, firstDaysAgo: number, lastDaysAgo = firstDaysAgo) =>
    plans.add({ paper, startTime: timeOf('09:00', firstDaysAgo), endTime: timeOf('18:00', lastDaysAgo) })
  const begin = (plan: Plan, staff: Log['staff'], time?: number) =>
    logs.add({ plan, ...answersOf(company).issue(staff, questionsOf.get(plan.paper)!, time) })

  const safety = write('电梯安全操作季度考试', '安全操作')
  schedule(write('常见故障排除测验', '故障排除'), -7)
  const taken: [Plan, mistakesByName: Record<string, number>][] = [
    [schedule(safety, 1, -3), { 陈志强: 2, 赵晓燕: 0 }],
    [schedule(write('维保规范月度考试', '维保规范'), 2), { 王建国: 1, 李明: 0, 陈志强: 1 }],
    [schedule(safety, 90), { 李明: 3, 陈志强: 1, 孙丽: 2 }],
  ]
  for (const [plan, mistakesByName] of taken) {
    for (const member of company.staff.rows.filter(({ name }) => name in mistakesByName)) {
      // Each log begins ten minutes after the plan starts. With 3 mistakes on the four safety
      // questions, the score is 25.
      fillIn(begin(plan, member, plan.startTime + 600), mistakesByName[member.name]!)
    }
  }

  // Undefined until this person has begun the plan.
  const logOf = (plan: Plan, staff: Log['staff']) => logs.rows.find((log) => log.plan === plan && log.staff === staff)
  return { plans, logs, begin, logOf }
})
