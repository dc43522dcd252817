/*
 * Keeps the applications and leads each from filing to a decision. Filing sets the first
 * approvers, either a level from the rules or the one person the applicant chose. Each agreement
 * opens the next level or, after the last, completes the application; a refusal ends it at once.
 * The last level reached is the one whose turn it is, and each approver's time and remark are
 * written on their entry in it.
 */
import type { OfficeApplicationRecord, Participant } from '../../../src/api/office/applicationRecords'
import { getEnumById } from '../../../src/utils/enums/EnumMaker'
import { OfficeApplicationStatus as states } from '../../../src/utils/enums/office/application'
import { OfficeApplicationTemplate } from '../../../src/utils/enums/office/applicationDisplay'
import { dayOf, now, timeOn } from '../../clock'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { refuse } from '../../operation'
import type { Staff } from '../../people'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { approvalTypesOf, participant } from './approvalTypes'
import { contentsOf } from './contents'
import { flowFor, levelsOf } from './flows'

type Application = OfficeApplicationRecord

/**
 * Brings both forms to one: a list of levels, each a list of people. Chosen managers a and b
 * become the levels [a] and [b].
 */
const levelsReached = ({ managerHistory, manager = [] }: Application) => managerHistory ?? manager.map((one) => [one])
const includes = (people: Participant[] | undefined, { id }: Staff) => Boolean(people?.some((one) => one.id === id))

export const isOf = (application: Application, staff: Staff) => application.client?.staff?.id === staff.id
/**
 * Everybody in the last level may decide, but only while the application is pending.
 */
export const waitsFor = (application: Application, staff: Staff) =>
  application.status?.id === states.pending.id && includes(levelsReached(application).at(-1), staff)
/**
 * Being in a level isn't enough: the entry gets its time only with a decision, so colleagues of
 * whoever decided are left out.
 */
export const wasDecidedBy = (application: Application, staff: Staff) =>
  includes(
    levelsReached(application)
      .flat()
      .filter(({ time }) => time),
    staff,
  )
/**
 * Copies that somebody sent come before those of the rules; the first one found gives the time.
 */
export const copyFor = ({ send = [], sendHistory = [] }: Application, staff: Staff) =>
  [...send, ...sendHistory].find(({ id }) => id === staff.id)

/** The company's applications, and their way from filing to a decision. */
export class Applications extends Collection<Application> {
  /**
   * Decides wherever a rule asks for a superior. It is the first manager in the staff list, so the
   * company needs at least one.
   */
  readonly superior: Participant
  /** How many of the configured levels each application has reached. A hand-over is none of them. */
  private readonly reached = new Map<string, number>()

  constructor(private readonly company: Company) {
    super('applications')
    this.superior = participant(company.staff.list({ isManager: true }).list[0]!)
  }

  /** `data` is what the form sends. */
  file(applicant: Staff, data: Fields, inTime = now()): Application {
    const tree = approvalTypesOf(this.company)
    const type = tree.find(data.type?.id)
    // The template of the type selects the reader of the form. A group has no template and can't
    // be filed.
    const contents = contentsOf[getEnumById(OfficeApplicationTemplate, type.type?.id)!.template]!(data)
    const config = flowFor(type, { money: contents.totalPrice ?? 0, day: contents.timeDuration ?? 0 }, this.superior)
    // Undefined when no rule is in force; then the form must name a manager, or the filing is
    // refused.
    const [firstLevel] = levelsOf(type.manager, config.managerType, this.superior)
    // A related application is kept as a copy without its own relation, so that chains of them
    // don't nest.
    const { application, contract } = data.relevancy ?? {}
    // Sets either managerHistory or manager, never both, and agree relies on it. The first level
    // is cloned because decisions are written on its people, who otherwise are those of the type's
    // rules. Order numbers end in 1001 for the first application and 1003 for the third.
    return this.add({
      ...contents,
      ...(firstLevel
        ? { managerHistory: [structuredClone(firstLevel)] }
        : { manager: [this.person(data.manager ?? refuse('请选择审批人'))] }),
      orderid: `SP${dayOf(inTime).replaceAll('-', '')}${1001 + this.rows.length}`,
      client: {
        staff: { ...participant(applicant), clientTeam: refer(applicant.clientTeam), joinDay: timeOn('2021-03-15') },
      },
      types: [refer(tree.find(type.fid)), { ...refer(type), type: type.type }, data.nextLevel].filter(Boolean),
      status: states.pending,
      inTime,
      remark: data.remark,
      images: data.images,
      files: JSON.parse(data.files || '[]'),
      extra: JSON.parse(data.extra || '{}'),
      relevancy: { application: application && { ...this.find(application.id), relevancy: undefined }, contract },
      config,
    })
  }

  agree(approver: Staff, data: Fields, time = now()): void {
    // Comes before any new level is added, since it looks for the approver in the last one.
    const application = this.decide(approver, data, time)
    const { id, config, manager, managerHistory } = application
    // With a manager in the data this is a hand-over: that person becomes a level of their own and
    // the count stays. If the superior hands over to chen, the office still follows after chen
    // agrees.
    if (data.manager) {
      manager?.push(this.person(data.manager))
      managerHistory?.push([this.person(data.manager)])
      return
    }
    // Filing has opened the first level, so the count starts at 1 and is at the same time the
    // place of the next level.
    const reached = this.reached.get(id) ?? 1
    const next = levelsOf(config?.info?.manager, config?.managerType, this.superior)[reached]
    if (next) {
      this.reached.set(id, reached + 1)
      managerHistory?.push(structuredClone(next))
      return
    }
    // No level is left, or there was no rule. Only now do the people of the send rule get their
    // copies, with the time of the decision.
    application.status = states.agree
    application.sendHistory = config?.sendList?.map((one) => ({ ...one, time }))
  }

  refuse(approver: Staff, data: Fields, time = now()): void {
    // A refusal needs a reason, an agreement doesn't.
    if (!data.remark) refuse('请填写备注信息')
    this.decide(approver, data, time).status = states.refuse
  }

  cancel(staff: Staff, id: string, time = now()): void {
    const application = this.find(id)
    // The applicant can withdraw what is still pending.
    const isOwn = application.status?.id === states.pending.id && isOf(application, staff)
    // Once agreed, only people of the levels reached can cancel; the applicant no longer can.
    const isPassed = application.status?.id === states.agree.id && includes(levelsReached(application).flat(), staff)
    if (!isOwn && !isPassed) refuse('该申请不能撤销')
    Object.assign(application, { status: states.cancel, cancel: { time } })
  }

  send(id: string, staffIds: string[], time = now()): void {
    const application = this.find(id)
    application.send = [...(application.send ?? []), ...staffIds.map((one) => ({ ...this.person(one), time }))]
  }

  private decide(approver: Staff, { id, remark, images }: Fields, time: number): Application {
    const application = this.find(id)
    if (!waitsFor(application, approver)) refuse('该申请无需您审批')
    // One decision settles a level, even if it has several people; the others' entries stay
    // without a time. The check above ensures that the approver is found.
    const own = levelsReached(application)
      .at(-1)!
      .find((one) => one.id === approver.id)!
    Object.assign(own, { time, remark, images })
    return application
  }

  private person(id: string): Participant {
    return participant(this.company.staff.find(id))
  }
}
