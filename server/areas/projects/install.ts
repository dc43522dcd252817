/*
 * Manages the items of installation projects and the progress recorded on them. An item holds a
 * copy of its template, made of stages with nodes and their options, and work is recorded inside
 * that copy. Changes to an item pass through changeable, which refuses finished ones; nodeOf
 * builds on it to reach a single node. Progress, project data and the elevator count are worked
 * out when an item is shown, not stored with it.
 */
import type { InstallNode, InstallStage } from '../../../src/api/installService/project'
import { now } from '../../clock'
import type { Company } from '../../company'
import { handoversOf, sentBy } from '../../handovers'
import { ledgerOf } from '../../ledger'
import { pageOf } from '../../list'
import { type Call, type Operation, type Operations, Reply, refuse, variants } from '../../operation'
import { projectWorkOf } from '../../projects'
import { type Item, installPrefix, progressOf } from '../../projects/records'
import { named, stagesOf } from '../../projects/templates'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { fixedList } from './projects'

/** The items of the installation projects, and the work on them. */
export default function install(company: Company): Operations {
  const { projects } = ledgerOf(company)
  const work = projectWorkOf(company)

  function show(item: Item) {
    const { id, name, client } = projects.find(item.projectId)
    return { ...item, ...progressOf(item), projectData: { id, name, client }, elevatorCount: item.elevatorBox.length }
  }

  function list(request: Fields) {
    const rows = work.items.rows.map(({ template, ...item }) => ({
      ...show({ ...item, template }),
      template: template && { id: template.id, str: template.str },
    }))
    // Reversing puts the items added last first; map has made a new array, so the stored order
    // stays.
    return pageOf(rows.reverse(), request)
  }

  /** An item keeps its progress as long as it keeps its template. */
  function fromForm({ title, template, chargeMan, elevatorBox }: Fields, before?: Item) {
    if (!title || !template?.id) refuse('请填写名称并选择模板')
    // With the same template id the recorded stages are carried over. Another template starts with
    // new stages, and the old progress goes.
    const stage = template.id === before?.template?.id ? before!.template!.stage : stagesOf(template.str)
    return { title, template: { ...template, stage }, chargeMan, elevatorBox: elevatorBox ?? [] }
  }

  // The item comes from the request unless an id is passed, as batchOver does for each of its
  // items.
  function changeable({ data, staff }: Call, id = data.installId): Item {
    const item = work.items.find(id)
    if (item.overMsg) refuse('分项已完结')
    const isInCharge = staff.isManager || item.chargeMan.some((person) => person.id === staff.id)
    return data.__from === 'projectitem' && !isInCharge ? refuse('不是负责人员，无法操作') : item
  }

  function finish(item: Item, { data, staff }: Call): void {
    // This record is the mark that changeable looks for, so setting it closes the item to further
    // changes.
    item.overMsg = { time: now(), staff: refer(staff), remark: data.value }
  }

  function nodeOf(call: Call): { stage: InstallStage; node: InstallNode } {
    // The stage is found first and the node within it, so a node id from another stage is refused.
    const stage = changeable(call).template?.stage.find(({ id }) => id === call.data.stageId)
    const node = stage?.item?.find(({ id }) => id === call.data.itemId)
    return stage && node ? { stage, node } : refuse('节点不存在')
  }
  const optionOf = (node: InstallNode, { optionId }: Fields) =>
    node.option?.find(({ id }) => id === optionId) ?? refuse('节点项不存在')

  /** The first work in a stage begins it. */
  const working =
    (change: (node: InstallNode, data: Fields) => unknown): Operation =>
    (call) => {
      const { stage, node } = nodeOf(call)
      // The change comes first: if it refuses an unknown option, the stage is not begun. The time
      // is set just once, so later work leaves the beginning as it was.
      change(node, call.data)
      stage.time ??= now()
      return new Reply({ data: null, time: stage.time })
    }

  function noticePush({ data, staff }: Call): void {
    const { project, remark, images, files } = data
    // Empty parts are dropped before joining, so a title 'A' and a stage 'B' without a progress
    // title give 'A - B'.
    const name = [data.title, data.progressTitle, data.stageName].filter(Boolean).join(' - ')
    handoversOf(company).notices.add({
      name,
      project,
      receiveStaffs: data.staff,
      remark,
      images,
      files,
      ...sentBy(staff),
    })
  }

  function freeElevators(call: Call) {
    const { projectId, elevatorIds = [] } = call.data
    const own = work.elevators.list({ projectId }).list
    // The ids sent along stay in the list even if an item already holds them. A form for an
    // existing item can thus offer its own elevators next to the free ones.
    return fixedList(own.filter((elevator) => elevatorIds.includes(elevator.id) || !work.itemWith(elevator)))(call)
  }

  return {
    [`${installPrefix}projectitem/getList`]: ({ data: { project, client, ...request } }) => list(request),
    ...variants(`${installPrefix}project/init`, { installElevator: freeElevators }),
    ...variants(`${installPrefix}project/installTemplate`, {
      // The form's names are translated into those of the shown rows, because pageOf filters on
      // the rows, with lastProgress and elevatorCount already worked out.
      getList: ({ data: { name, template, number, ...request } }) =>
        list({ ...request, title: name, lastProgress: template?.stage, elevatorCount: number }),
      getInstall: ({ data }) => show(work.items.find(data.id)),
      add({ data: { projectId, info } }) {
        for (const form of info) work.items.add({ projectId: projects.find(projectId).id, ...fromForm(form) })
      },
      edit(call) {
        const item = changeable(call)
        // Passing the item as the earlier state is what lets fromForm keep its progress. Assigning
        // into the same object leaves its id and project alone.
        Object.assign(item, fromForm(call.data, item))
      },
      del: (call) => work.items.remove(changeable(call).id),
      over: (call) => finish(changeable(call), call),
      batchOver(call) {
        // All items are checked before the first is finished, so one refusal leaves the whole
        // batch open.
        const items: Item[] = call.data.installIds.map((id: string) => changeable(call, id))
        for (const item of items) finish(item, call)
      },
      editInstallProgressRemark({ data }) {
        projects.find(data.projectId).installProgressRemark = data.value
      },
      addItem(call) {
        const { stage, node } = nodeOf(call)
        const added = { ...named(call.data.value), option: [] }
        // The new node goes right after the one named: adding after a in [a, b] gives [a, new, b].
        stage.item!.splice(stage.item!.indexOf(node) + 1, 0, added)
        return added
      },
      addOption(call) {
        const added = named(call.data.value)
        // Adding an option does not go through working, so it does not begin the stage.
        nodeOf(call).node.option!.push(added)
        return added
      },
      checkOption: working((node, data) => Object.assign(optionOf(node, data), { isSelect: data.value === 1 })),
      editOptionTime: working((node, data) => Object.assign(optionOf(node, data), { time: data.value })),
      editItemContentWithImage: working((node, { content, images }) => Object.assign(node, { content, images })),
      noticePush,
      upload: ({ files }) => files.map(store),
    }),
  }
}
