/*
 * Builds each company's question bank from the compact table below, and keeps the favourites of a
 * staff member. Each row of the table becomes a question whose correct letters are stored as a
 * flag on every option. The function correctLetters turns those flags back into letters, which is
 * what answers are judged against. Labels are added before the questions, because each question
 * copies the label ids that exist at that moment.
 */
import { Collection } from '../collection'
import machineRoom from '../files/machineRoom.svg?raw'
import type { Operation } from '../operation'
import { type Reference, refer } from '../reference'
import { shared } from '../shared'
import { store } from '../uploads'

export interface Question {
  id: string
  type: Reference
  title: string
  imageList: { url: string }[]
  options: { name: string; val: number | boolean }[]
  explain: string
  /** Ids of the daily labels that it is drawn for */
  labels: string[]
}

/**
 * The place of a letter is the place of its option, so a question can have at most five options.
 */
export const letters = [...'ABCDE']

/**
 * Stored once when the module loads; all questions that show the plan share this upload.
 */
const roomPlan = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' }))

/**
 * Options are separated by | and the correct ones are named by letter without a separator, as in
 * AC.
 */
type Written = [title: string, options: string, correct: string, explain: string]

const questionsByType: Record<string, Written[]> = {
  安全操作: [
    [
      '进入轿顶作业前，首先应当做什么？',
      '打开轿顶照明|按下轿顶急停开关|放好工具箱|通知物业',
      'B',
      '先按急停，再转检修。\n两个开关都要逐一验证有效。',
    ],
    [
      '在底坑作业时，哪些做法是正确的？',
      '按下底坑急停开关|短接门锁回路|在层门口设置护栏|跳入底坑',
      'AC',
      '严禁短接门锁，上下底坑须使用爬梯。',
    ],
    ['机房断电检修时，主开关应当如何处理？', '上锁并挂牌|只需断开|请人看守', 'A', '上锁挂牌，钥匙由作业人员本人保管。'],
    ['盘车救援至少需要几人配合？', '一人|两人|三人|四人', 'B', '一人松闸，一人盘车。'],
  ],
  维保规范: [
    ['电梯至少每隔多少天维护保养一次？', '7天|15天|30天|90天', 'B', '半月保养的间隔不得超过15天。'],
    ['维保记录至少保存几年？', '1年|2年|4年|10年', 'C', '维保记录归入安全技术档案，至少保存4年。'],
    [
      '哪些属于半月保养项目？',
      '机房环境清洁|轿内报警装置|层门门锁触点|限速器校验|更换曳引绳',
      'ABC',
      '限速器校验和更换曳引绳不属于半月保养。',
    ],
    ['市区发生困人，维保人员应在多久内到场？', '30分钟|1小时|2小时', 'A', '市区不超过30分钟，其他地区不超过1小时。'],
  ],
  故障排除: [
    [
      '电梯反复开关门，最可能的原因是什么？',
      '光幕被遮挡|曳引绳过松|对重偏轻|缓冲器缺油',
      'A',
      '先清洁光幕，再检查地坎有无异物。',
    ],
    ['哪些开关串联在安全回路中？', '限速器开关|极限开关|照明开关|急停开关', 'ABD', '照明电路独立于安全回路。'],
    ['平层不准时，应先检查什么？', '轿厢风扇|平层感应器|五方对讲', 'B', '检查感应器与隔磁板的位置。'],
  ],
}

/** The company's questions by type, and the labels under which they are asked daily. */
export const bankOf = shared(() => {
  const types = new Collection<{ id: string; name: string }>('questionTypes')
  const labels = new Collection<{ id: string; name: string; sort: number }>('dailyLabels')
  const questions = new Collection<Question>('questions')

  for (const name of [
    '曳引电梯',
    '自动扶梯',
    '安全规程',
    '应急救援',
    '电气基础',
    '法规标准',
    '新员工',
    '班组长',
    '库房管理',
  ]) {
    labels.add({ name, sort: 0 })
  }
  for (const [name, written] of Object.entries(questionsByType)) {
    const type = refer(types.add({ name }))
    for (const [title, options, correct, explain] of written) {
      // For four options and the correct letter B, the val flags become 0, 1, 0, 0. A title that
      // starts with 机房 also gets the room plan as its image.
      questions.add({
        type,
        title,
        imageList: title.startsWith('机房') ? [roomPlan] : [],
        options: options.split('|').map((name, place) => ({ name, val: Number(correct.includes(letters[place]!)) })),
        explain,
        labels: labels.rows.map(({ id }) => id),
      })
    }
  }
  return { types, labels, questions }
})

/**
 * Flags 1, 0, 1, 0 give A and C. The optional access covers questions with fewer than five
 * options.
 */
export const correctLetters = ({ options }: Question) => letters.filter((_, place) => options[place]?.val)

/** Every page that shows a question has a path of its own for this. */
export const markFavorite: Operation = ({ data, staff: { exam } }) => {
  // Taking the id out first keeps it from being listed twice; marking a favourite again moves it
  // to the front.
  const others = exam.favorite.filter((id) => id !== data.id)
  exam.favorite = data.status ? [data.id, ...others] : others
}
