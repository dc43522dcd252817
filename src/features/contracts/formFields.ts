// Rows that the forms of contracts and of bills have in common.
import type { FinanceRecord, TypeReference } from '@/api/accountant/finance'
import type { Reference } from '@/api/createAPI'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { several } from '@/components/dialog/pickLists'
import type { AnyField, Field } from '@/components/form/FormItems/fields'
import { joinNames } from '@/utils/formats'
import { settlementText } from './nature'
import type { PickedProject } from './pickLists'
import type { FieldSet } from './types'

/** What a contract or bill belongs to. Of a customer without maintenance, project and client are typed. */
export interface Belonging {
  type?: TypeReference | null
  project?: PickedProject | string | null
  client?: Partial<Reference> | string | null
  /** Asked for repairs and other work only, and never sent as it is */
  isVideruProject: boolean
}

export const pickedProject = ({ project }: Belonging) =>
  typeof project === 'string' ? undefined : (project ?? undefined)

/** Project and client of a stored record, as a form with these fields edits them */
export function belongingOf(
  { project, client, projectType }: Pick<FinanceRecord, 'project' | 'client' | 'projectType'>,
  fieldSet?: FieldSet,
): Omit<Belonging, 'type'> {
  if (fieldSet !== 'repair' || projectType === 'videru') return { project, client, isVideruProject: true }
  return { project: project?.str, client: client?.str, isVideruProject: false }
}

export function textField<Prop extends string>(label: string, prop: Prop): AnyField<'text', Prop> {
  return { type: 'text', label, prop, placeholder: `请输入${label}` }
}

export function amountField<Prop extends string>(label: string, prop: Prop): AnyField<'text', Prop> {
  return { ...textField(label, prop), required: true, options: { type: 'digit' } }
}

export function dayField<Prop extends string>(label: string, prop: Prop): AnyField<'date', Prop> {
  return { type: 'date', label, prop, placeholder: `请选择${label}`, keptAs: 'YYYY-MM-DD' }
}

export function linkField<Prop extends string>(label: string, prop: Prop, open: () => unknown): AnyField<'link', Prop> {
  return { type: 'link', label, prop, placeholder: `请选择${label}`, open }
}

export const remarkField = (label: string): AnyField<'textarea', 'remark'> => ({
  type: 'textarea',
  label,
  prop: 'remark',
  placeholder: '请输入备注信息',
})

export const namesOf = (people?: readonly { str?: string; name?: string }[]) => joinNames(people, ', ')

export function chargeManField(staff: ListModalSettings): AnyField<'select', 'chargeMan'> {
  return {
    type: 'select',
    label: '账单负责人',
    prop: 'chargeMan',
    required: true,
    placeholder: '请选择账单负责人',
    options: several(staff),
    valueRender: namesOf,
  }
}

/** Its value is 1 for prepaid, or 0. */
export function settlementField<Prop extends string>(prop: Prop): AnyField<'checker', Prop> {
  const options = { items: [0, 1], valueRender: settlementText }
  return { type: 'checker', label: '结算方式', prop, layout: 'horizontal', options }
}

export const submitButton = { confirm: { text: '提交' } }

/** For `dialogs.form`: asks for the name of a counterparty or a file. */
export function nameQuestion(title: string, label: string, state: { title?: string } = {}) {
  return { title, state, fields: [{ ...textField('名称', 'title'), label }], buttonConfig: submitButton }
}

interface ProjectRows {
  required?: boolean
  disabled: boolean
  /** Where the name of a picked project's client stands */
  clientProp: 'client.str' | 'project.extra.client.str'
  pickProject(isVideru: boolean): unknown
  customerKindChanged(): void
}

export function projectFields(data: Belonging, fieldSet: FieldSet | undefined, rows: ProjectRows): Field<Belonging>[] {
  const { required, disabled, clientProp, pickProject, customerKindChanged } = rows
  if (!fieldSet) return []

  const picked: Field<Belonging>[] = [
    { ...linkField('关联项目', 'project', () => pickProject(fieldSet !== 'project')), required, disabled },
    { type: 'text', label: '关联客户', prop: clientProp, required, placeholder: '', options: { disabled: true } },
  ]
  if (fieldSet !== 'repair') return picked

  const typed: Field<Belonging>[] = [
    { ...textField('关联项目', 'project'), required, disabled },
    { ...textField('关联客户', 'client'), required, disabled },
  ]
  const customerKind: Field<Belonging> = {
    type: 'checker',
    label: '客户类型',
    prop: 'isVideruProject',
    layout: 'horizontal',
    options: { items: [true, false], valueRender: (isVideru: boolean) => (isVideru ? '维保客户' : '非维保客户') },
    disabled,
    changed: customerKindChanged,
  }
  return [customerKind, ...(data.isVideruProject ? picked : typed)]
}
