import type { ColorName } from '../colors'
import { EnumMaker } from '../EnumMaker'
import { OfficeApplicationStatus, OfficeApplicationTemplateTypes } from './application'

const { pending, agree, refuse, cancel } = OfficeApplicationStatus

/** The states by their ids: `key` is what pages test, `color` is for the text and the icon, `bgColor` for the badge. */
export const OfficeApplicationStatusObj = EnumMaker([
  [pending.id, { ...pending, key: 'doing', ...looks('yellow', 'icon-shenpizhuangtai-dengdai') }],
  [agree.id, { ...agree, key: 'pass', ...looks('cyan', 'icon-shenpizhuangtai-tongguo') }],
  [refuse.id, { ...refuse, key: 'fail', ...looks('red', 'icon-shenpizhuangtai-jujue') }],
  [cancel.id, { ...cancel, key: 'revoke', ...looks('gray', 'icon-shenpizhuangtai-chexiao') }],
])

function looks(color: ColorName, iconfont: string) {
  return { class: color, color: `text-${color}`, bgColor: `bg-${color}`, iconfont } as const
}

/** The forms that there are. All applications about attendance share one. */
export const OfficeApplicationFormKind = EnumMaker(['common', 'cash', 'sign', 'v5Ticket'])

const { cash, sign_effect, sign_effect_require, sign_ineffect, sign_resume, common, v5_ticket } =
  OfficeApplicationTemplateTypes

/** The template types by their ids, each with its form. Two of them have another label here. */
export const OfficeApplicationTemplate = EnumMaker([
  [cash.id, { ...cash, str: '资金审批', template: 'cash', key: 'CASH' }],
  [sign_effect.id, { ...sign_effect, template: 'sign', key: 'SIGN_EFFECT' }],
  [sign_effect_require.id, { ...sign_effect_require, template: 'sign', key: 'SIGN_EFFECT_REQUIRE' }],
  [sign_ineffect.id, { ...sign_ineffect, template: 'sign', key: 'SIGN_INEFFECT' }],
  [sign_resume.id, { ...sign_resume, template: 'sign', key: 'SIGN_RESUME' }],
  [common.id, { ...common, str: '通用审批', template: 'common', key: 'COMMON' }],
  [v5_ticket.id, { ...v5_ticket, template: 'v5Ticket', key: 'V5_TICKET' }],
])

/** The kinds of fields that a company can add to a form. */
export const OfficeApplicationTemplateFormItem = EnumMaker(['input', 'textarea', 'image', 'select'])
