/*
 * Runs the voice assistant's conversation. At the start it joins all topics into one map from
 * question to answer, and that map also supplies the recommended questions. A talk request looks
 * up its text there and gets a card with the first few rows. The card's params carry the kind,
 * with which getList can fetch the full list later. Questions about a colleague take two turns,
 * linked by the markup.
 */
import { EnumKeys } from '../../../src/utils/enums/EnumMaker'
import { VoiceAssistantAnswerResultTypes as kinds, type ResultKind } from '../../../src/utils/enums/voiceAssistant'
import { type Company, inService } from '../../company'
import { pageOf } from '../../list'
import { type Call, type Operations, refuse } from '../../operation'
import type { Staff } from '../../people'
import type { Fields } from '../../request'
import { elevatorTopics } from './elevators'
import { financeTopics } from './finance'
import { fixedAnswers } from './fixedAnswers'
import { officeTopics } from './office'
import { orderTopics } from './orders'
import { peopleTopics, phoneNumberOf } from './people'
import { listOf, type Topics } from './topic'

const path = '/weixin/voiceAssistant/'
const rowsOnCard = 4

/** The assistant understands fixed questions only, and recommends them all. */
export default function assistant(company: Company): Operations {
  // The topics are built once per company, but their functions read the records again at each
  // question. Question texts are fixed at this point.
  const topics: Topics = {
    ...orderTopics(company),
    ...elevatorTopics(company),
    ...officeTopics(company),
    ...financeTopics(company),
    ...peopleTopics(company),
  }
  // Used both while the questions are gathered, where a kind without a topic stops the set-up, and
  // for kinds that a client sends.
  const topicOf = (kind: ResultKind) => topics[kind] ?? refuse('没有这个列表')
  const colleagues = () =>
    company.staff.rows
      .filter(({ status }) => status.id === inService.id)
      .map(({ id, name, mobile }) => ({ id, name, mobile }))

  function result(kind: ResultKind, staff: Staff, more?: Fields) {
    const topic = topicOf(kind)
    // Later values win: the topic's own params may add to the kind, and more comes last, which is
    // how isWhole gets in.
    const params = { kind, ...topic.params?.(staff), ...more }
    const rows = topic.rows?.(params, staff) ?? []
    // The card shows at most four rows, but the answer below still receives all of them.
    const list = listOf(topic, rows, params).slice(0, rowsOnCard)
    // The answer is spread last, so it can replace the empty scope and also the short list. The
    // rankings use this to show all their rows.
    return { type: 'result', data: { type: kinds[kind], scope: {}, params, list, ...topic.answer(rows, staff) } }
  }

  // The choices come either as a ready list or from an address to search, and both render as name
  // and mobile. The chosen row's id comes back as staffId.
  function whomToCall(source: Fields) {
    const valueRender = [{ prop: 'name' }, ' ', { prop: 'mobile' }]
    const data = {
      type: 'commonSelect',
      title: '您要找哪位同事？',
      source: { ...source, valueRender },
      submit: { props: { staffId: 'id' } },
    }
    return { type: 'ask', markup: { awaits: 'colleague' }, data }
  }

  // A Map keeps the order of insertion, which is also the order of the recommendations. If two
  // entries had the same question, the later answer would win in the earlier place.
  const answers = new Map<string, (staff: Staff) => Fields>([
    ...kinds[EnumKeys].map((kind) => [topicOf(kind).question, (staff: Staff) => result(kind, staff)] as const),
    ...kinds[EnumKeys].flatMap((kind) => {
      // Only some topics have a second question for the whole staff. It runs the same topic with
      // isWhole set.
      const { wholeQuestion } = topicOf(kind)
      return wholeQuestion ? [[wholeQuestion, (staff: Staff) => result(kind, staff, { isWhole: true })] as const] : []
    }),
    ...Object.entries(fixedAnswers).map(([question, answer]) => [question, () => answer] as const),
    ['给同事打电话', () => whomToCall({ list: colleagues() })],
    ['查同事的电话', () => whomToCall({ url: `${path}getColleagues`, keywords: 'keywords' })],
  ])

  function answerTo({ data: { text = '', markup, data: pick }, staff }: Call): Fields {
    // Second turn of a call to a colleague: the markup says what was awaited, and the pick holds
    // the choice. Without a pick, the text is treated as a new question.
    if (markup?.awaits === 'colleague' && pick)
      return { type: 'result', data: phoneNumberOf(company.staff.find(pick.staffId)) }
    // Only an exact match counts, apart from spaces at either end.
    const answer = answers.get(text.trim())?.(staff)
    if (!answer) return { type: 'error', data: { type: 'text', title: '抱歉，我没有听懂，请换个问法试试' } }
    // The question is the default markup, but an answer with its own, such as the awaited
    // colleague, keeps it. Errors get no historyFormat, even when they come from a known question.
    return { markup: { question: text }, ...answer, ...(answer.type !== 'error' && { historyFormat: { text } }) }
  }

  return {
    [`${path}init`]: ({ staff }) => ({
      theme: 'default',
      greetings: { text: `${staff.name}，您好！我是Pello`, tips: '按住下方按钮说话，或点选一个问题' },
      recommends: [...answers.keys()].map((text) => ({ text })),
    }),
    // Whatever was said, this is what it hears.
    [`${path}voice2text`]: ({ files: [recording] }) =>
      recording?.size ? { text: '未签字工单' } : refuse('没有收到录音'),
    [`${path}talk`]: (call) => ({ ...answerTo(call), interactionFlavor: call.data.interactionFlavor }),
    [`${path}getList`]: ({ data: { _page, _limit, ...params }, staff }) => {
      // The kind and the other params come back from the card, so the rows are chosen by the same
      // rules as there.
      const topic = topicOf(params.kind)
      const rows = topic.rows?.(params, staff) ?? []
      // The total is taken from all the rows, before paging, and stays undefined for topics
      // without one.
      return { ...pageOf(listOf(topic, rows, params), { _page, _limit }), total: topic.total?.(rows) }
    },
    [`${path}getColleagues`]: ({ data }) => pageOf(colleagues(), data),
  }
}
