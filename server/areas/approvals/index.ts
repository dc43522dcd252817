/*
 * Offers approvals to the app: the types and their forms, the lists of each person, and what can
 * be done with an application. The rules of the way to a decision are in lifecycle.ts; here
 * requests are turned into calls of it, and those concerned are told about the result. Lists are
 * filtered anew for whoever asks, so an application moves from one list to another as soon as it
 * changes.
 */
import type { OfficeApplicationRecord } from '../../../src/api/office/applicationRecords'
import { toFen } from '../../../src/utils/amounts'
import { OfficeApplicationStatus } from '../../../src/utils/enums/office/application'
import { now } from '../../clock'
import type { Company } from '../../company'
import { pageOf, wholeMonths } from '../../list'
import { tell } from '../../messages'
import { type Operation, type Operations, refuse, variants } from '../../operation'
import type { Staff } from '../../people'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { namedList } from '../common'
import { onPanel } from '../panels'
import { applicationsOf } from './applications'
import { approvalTypesOf, participant } from './approvalTypes'
import { flowFor } from './flows'
import { copyFor, isOf, waitsFor, wasDecidedBy } from './lifecycle'
import { payeesOf } from './payees'

const path = '/weixin/videru.office.application/'

function listed(rows: OfficeApplicationRecord[], data: Fields) {
  // These names mean something else in the request than in a record, so they are taken out before
  // the rest goes on as plain filters. The finer nextLevel wins over type, and staff is the
  // applicant's name. The filing time comes either as one value or as two limits.
  const { type, nextLevel, staff, inTime, sendTime, 'inTime-min': min, 'inTime-max': max, ...plain } = data
  return pageOf(rows, {
    ...plain,
    types: nextLevel ?? type,
    'client.staff.name': staff,
    inTime: wholeMonths(inTime ?? { min, max }),
    sendTime: wholeMonths(sendTime),
    _sort: 'inTime desc',
  })
}

export default function approvals(company: Company): Operations {
  const applications = applicationsOf(company)
  const types = approvalTypesOf(company)
  // The types without their rules and forms, which getTemplateInfo gives for one type at a time.
  const tree = types.rows.map(({ id, fid, name, sort, color, type }) => ({ id, fid, name, sort, color, type }))

  const those = (test: typeof isOf, staff: Staff) => applications.rows.filter((one) => test(one, staff))
  /** Those whose turn it is, or the applicant once it is decided */
  function announce(application: OfficeApplicationRecord): void {
    const { id, client, types: kinds, status, manager, send = [] } = application
    // Messages carry only what names the application and its state, not its contents.
    const info = { id, client, types: kinds, status, manager, send }
    // Must be asked after the change: after a hand-over or an agreement with a further level this
    // finds the new approvers, after the last decision nobody.
    const next = company.staff.rows.filter((one) => waitsFor(application, one))
    if (next.length) tell(company, next, 'user_application_require', info)
    else if (status?.id === OfficeApplicationStatus.agree.id)
      tell(company, [client?.staff], 'user_application_agree', info)
    else tell(company, [client?.staff], 'user_application_refuse', info)
  }
  const file: Operation = ({ data, staff }) => announce(applications.file(staff, data))
  // Makes the operation for either decision. The lifecycle checks whether it is this person's
  // turn, and only after a decision that went through is anyone told.
  const decide =
    (way: 'agree' | 'refuse'): Operation =>
    ({ data, staff }) => {
      applications[way](staff, data)
      announce(applications.find(data.id))
    }
  // Gives addCommon, renewCommon, addCash and so on. All share one operation, so renewing files a
  // further application and leaves the old one as it is.
  const filings = ['Common', 'Cash', 'Sign', 'V5Ticket'].flatMap((kind) => [`add${kind}`, `renew${kind}`])

  return {
    // The numbers on the entry page: own applications that still wait, and those of others or
    // oneself that wait for this person.
    [`${path}init`]: ({ staff }) => ({
      config: tree,
      mineCount: those(isOf, staff).filter(({ status }) => status?.id === OfficeApplicationStatus.pending.id).length,
      applyCount: those(waitsFor, staff).length,
    }),
    [`${path}getTemplateInfo`]: ({ data, staff }) => {
      const type = types.find(data.id)
      // The form sends yuan while the rules count in fen. A form without days counts as 0 days.
      const extent = { money: toFen(data.totalPrice), day: data.timeDuration ?? 0 }
      return {
        id: type.id,
        type: type.type ?? refuse('该类型没有模板'),
        data: type.modules ?? [],
        defaultPayee: payeesOf(company).rows.find((one) => one.isDefault && one.staff?.id === staff.id) ?? [],
        team: { manager: applications.superior },
        config: flowFor(type, extent, applications.superior),
      }
    },

    [`${path}getMineList`]: ({ data, staff }) => listed(those(isOf, staff), data),
    // Finish asks for what this person has decided, anything else for what waits for them.
    [`${path}getApplyList`]: ({ data, staff }) =>
      listed(those(data._type === 'finish' ? wasDecidedBy : waitsFor, staff), data),
    [`${path}getSendList`]: ({ data, staff }) => {
      // The time of the copy belongs to the viewer, so it is put on a copy of the record. Who got
      // none has no sendTime and doesn't see the application below.
      const rows = applications.rows.map((one) => ({ ...one, sendTime: copyFor(one, staff)?.time }))
      return listed(
        rows.filter(({ sendTime }) => sendTime),
        data,
      )
    },
    [`${path}getInfo`]: ({ data }) => applications.find(data.id),

    ...Object.fromEntries(filings.map((action) => [path + action, file])),
    [`${path}agree`]: decide('agree'),
    [`${path}refuse`]: decide('refuse'),
    [`${path}cancel`]: ({ data, staff }) => applications.cancel(staff, data.id),
    [`${path}send`]: ({ data }) => applications.send(data.id, data.send),
    [`${path}remind`]: ({ data }) => void applications.find(data.id),
    [`${path}addRemark`]: ({ data: { id, content, staffs, images }, staff }) => {
      if (!content) refuse('请填写补充说明')
      const application = applications.find(id)
      // Without named colleagues staffs is an empty list, so that readers needn't check for it.
      const remark = { staff: participant(staff), content, staffs: staffs || [], images, time: now() }
      application.remarkList = [...(application.remarkList ?? []), remark]
    },
    [`${path}fileUpload`]: ({ files }) => files.map(store),

    ...variants(
      '/weixin/videru.office.common/getList',
      {
        // Searches the short tree, groups included, and replies with the bare list instead of a
        // page.
        applicationType: ({ data }) => pageOf(tree, { ...data.filter, keywords: data.keywords }).list,
        // Both lists are there even if the type has only one of them or no details: leave has
        // custom choices and gets an empty costType.
        applicationNextLevelInfo: ({ data }) => ({ custom: [], costType: [], ...types.find(data.filter?.id).details }),
        application: ({ data: { name, ...request } }) => applications.list({ ...request, _sort: 'inTime desc' }),
        team: namedList(company.departments),
      },
      'name',
    ),
    ...onPanel('oa', (staff) => ({ unfinishedApplication: those(waitsFor, staff) })),
  }
}
