/*
 * Answers the assistant's questions about people: whom to call, where somebody was last, and who
 * looks after service and training. The questions name the second of the company's staff, so
 * peopleTopics needs at least two rows there. The question texts are fixed when the topics are
 * built, while the last place is read from the order logs at each answer.
 */
import { VoiceAssistantAnswerResultTypes } from '../../../src/utils/enums/voiceAssistant'
import type { Company } from '../../company'
import { ordersOf } from '../../orders'
import type { Staff } from '../../people'
import { serviceManager } from '../about'
import { type Topics, topic } from './topic'

export const phoneNumberOf = ({ name, mobile }: Staff) => ({
  type: VoiceAssistantAnswerResultTypes.staff_make_call,
  scope: { staff: name },
  mobile,
})

export function peopleTopics(company: Company): Topics {
  const li = company.staff.rows[1]!

  /** At the elevator of the last step in an order */
  function lastSeen({ id }: Staff) {
    // An order without a log of this person adds nothing. A step without a time counts as 0 and so
    // sorts behind the dated ones.
    const steps = ordersOf(company).rows.flatMap(
      ({ logs, elevator }) => logs[id]?.log.map(({ time = 0 }) => ({ time, elevator })) ?? [],
    )
    const [last] = steps.sort((a, b) => b.time - a.time)
    if (!last) return undefined
    const plot = company.plots.find(last.elevator.plot?.id)
    return { location: plot.gps.location, formatted_address: plot.name, time: last.time }
  }

  return {
    staff_make_call: topic({ question: `给${li.name}打电话`, answer: () => phoneNumberOf(li) }),
    staff_latest_location: topic({
      question: `${li.name}在哪里`,
      answer: () => ({ scope: { staff: li.name }, gps: lastSeen(li) }),
    }),
    system_service_staff: topic({ question: '我的客服是谁', answer: () => ({ info: serviceManager }) }),
    system_train_plan: topic({ question: '有什么培训计划', answer: () => ({ info: serviceManager }) }),
  }
}
