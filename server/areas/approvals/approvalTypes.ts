/*
 * Builds the tree of what staff can apply for: three groups, and below them the types with their
 * form, their choices and their rules for who decides. Filing reads a type's template to know what
 * the form sends, and flows.ts turns its rules into approvers. A type without a rule leaves the
 * choice of the approver to the applicant.
 */
import type { DetailedTypes, ExtraModule, FlowRule, FlowStep } from '../../../src/api/office/applicationRecords'
import { OfficeApplicationTemplateTypes as templates } from '../../../src/utils/enums/office/application'
import { Collection } from '../../collection'
import { idOf } from '../../ids'
import type { Staff } from '../../people'
import { shared } from '../../shared'
import { destination, invoiceCompany, payee, single } from './modules'

/**
 * The condition goes first where its ranges fit, otherwise the simple rule holds.
 */
export interface Rules {
  simple?: FlowRule
  condition?: FlowRule
}

/** A group has no template type. */
export interface ApprovalType {
  id: string
  /**
   * The id of the group, or 0 for a group itself.
   */
  fid: string
  name: string
  sort: number
  color?: string
  type?: { id: string }
  details?: DetailedTypes
  modules?: ExtraModule[]
  manager?: Rules
  send?: Rules
}

/**
 * A person as applications keep them, each time a new object. The name is there twice, as name and
 * as str.
 */
export const participant = ({ id, name, mobile, headimgurl }: Staff) => ({ id, name, str: name, mobile, headimgurl })

/**
 * Ids count from 1 in the order of the names, and the first name gets the highest sort. Three
 * costs get ids 1 to 3 and sorts 3 to 1. The examples refer to the first cost by this id, so a new
 * name belongs at the end.
 */
const detailed = (kind: string, ...names: string[]) =>
  names.map((name, place) => ({ id: idOf(kind, place + 1), name, sort: names.length - place }))

export const approvalTypesOf = shared(({ staff }) => {
  const tree = new Collection<ApprovalType>('approvalTypes')
  // Sort falls with each entry: the three groups have 100, 99 and 98, the first type 97. An entry
  // is a group unless more brings a fid.
  const add = (name: string, more: Partial<ApprovalType> = {}) =>
    tree.add({ name, fid: '0', sort: 100 - tree.rows.length, ...more })

  const superior: FlowStep = { type: 'level', value: [{ id: '1', str: '直接主管' }] }
  const office: FlowStep = { type: 'staff', value: [participant(staff.find(idOf('staff', 5)))] }
  const steps = (...item: FlowStep[]) => ({ isEnable: true, item })

  const attendance = { fid: add('考勤').id }
  const finance = { fid: add('财务').id }
  const administration = { fid: add('行政').id }

  // Three days or more need the superior and then the office. Shorter leave has no rule, so the
  // applicant picks who decides.
  add('请假', {
    ...attendance,
    color: '#c2410c',
    type: templates.sign_ineffect,
    details: { custom: detailed('leaves', '事假', '病假', '调休') },
    manager: { condition: { ...steps(superior, office), day: { min: 3, max: '' } } },
  })
  add('年假', { ...attendance, color: '#15803d', type: templates.sign_effect })
  add('出差', {
    ...attendance,
    color: '#1565d8',
    type: templates.sign_effect_require,
    modules: [single('input', '出差地点'), single('select', '交通工具', '高铁\n飞机\n自驾')],
  })
  add('销假', { ...attendance, color: '#0e7490', type: templates.sign_resume })
  // The limit is in fen: from 1000 yuan on the office decides after the superior, below that the
  // superior alone.
  add('费用报销', {
    ...finance,
    color: '#b91c1c',
    type: templates.cash,
    details: { custom: detailed('ownCosts', '抢修餐费'), costType: detailed('costs', '差旅费', '材料费', '招待费') },
    modules: [payee, invoiceCompany],
    manager: { simple: steps(superior), condition: { ...steps(superior, office), money: { min: 100000, max: '' } } },
    send: { simple: steps(office) },
  })
  add('开票申请', { ...finance, color: '#7e22ce', type: templates.v5_ticket })
  add('用车', {
    ...administration,
    color: '#0f766e',
    type: templates.common,
    details: { custom: detailed('rides', '运送配件', '接送人员') },
    modules: [single('input', '用车日期', 'date'), destination, single('image', '车况照片', 'camera')],
  })
  add('用章', {
    ...administration,
    color: '#a16207',
    type: templates.common,
    modules: [single('textarea', '文件名称')],
  })
  return tree
})
