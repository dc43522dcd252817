import dayjs from 'dayjs'
import { succeeded } from '@/api/createAPI'
import { loadedAs } from '@/api/derivedCalls'
import {
  type InstallNode,
  type InstallOption,
  type InstallStage,
  type ItemScope,
  installTemplate,
  installTemplateSilent,
  installTemplateUpload,
} from '@/api/installService/project'
import { writeAlone } from '@/api/writeOnce'
import { changesOver } from '@/api/writeOver'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { lineQuestion } from '../../../components/questions'

/** The work on one node. Each change is one call, and goes into the reactive records given: nothing is loaded again. */
export function useNodeChanges(scope: ItemScope, target: () => { stage: InstallStage; node: InstallNode }) {
  const dialogs = usePageDialogs()

  function keys() {
    const { stage, node } = target()
    return { ...scope, stageId: stage.id, itemId: node.id }
  }

  /** The first work in a stage begins it. */
  function takeStart({ time }: { time?: number }): void {
    if (time) target().stage.time = time
  }

  /** After a lost answer the page loads the item anew, perhaps while a change is on its way. */
  function change({ id }: InstallOption, changes: Partial<InstallOption>): void {
    const option = target().node.option?.find((other) => other.id === id)
    if (option) Object.assign(option, changes)
  }

  /** Without a mask, for the user goes on with the others. A hasty second tap on the same one must not take it back. */
  const tick = (option: InstallOption) =>
    writeAlone(option.id, async () => {
      const isSelect = !option.isSelect
      option.isSelect = isSelect
      const data = { ...keys(), __type: 'checkOption' as const, optionId: option.id, value: Number(isSelect) }
      const result = await installTemplate(data, { toast: true })
      const isTaken = succeeded(result)
      change(option, { isSelect: isTaken ? isSelect : !isSelect })
      if (isTaken) takeStart(result.response)
    })

  async function pickTime(option: InstallOption): Promise<void> {
    const now = dayjs()
    const limits = { minDate: now.subtract(3, 'year').valueOf(), maxDate: now.add(3, 'year').valueOf() }
    const { status, state } = await dialogs.pickDate(
      { mode: 'datetime', closeOnClickOverlay: true, ...limits },
      option.time ? option.time * 1000 : now.valueOf(),
    )
    if (!status.confirm) return
    const value = Math.ceil((state || 0) / 1000)
    const result = await installTemplate({ ...keys(), __type: 'editOptionTime', optionId: option.id, value })
    if (!succeeded(result)) return
    change(option, { time: value })
    takeStart(result.response)
  }

  /** Answers what the server has added. */
  async function askName(__type: 'addItem' | 'addOption', title: string, missing: string) {
    const { response } = await dialogs.form({
      ...lineQuestion({ title, label: '名称', placeholder: '填写节点名称', missing }),
      adds: true,
      write: ({ value }) => installTemplate({ ...keys(), __type, value }),
    })
    return response?.data
  }

  async function addNode(): Promise<void> {
    const added = await askName('addItem', '新增节点', '请填写节点名称')
    const { stage, node } = target()
    if (added) stage.item?.splice(stage.item.indexOf(node) + 1, 0, added)
  }

  async function addOption(): Promise<void> {
    const added = await askName('addOption', '添加节点项', '请填写节点项名称')
    const { node } = target()
    if (added) node.option = [...(node.option ?? []), added]
  }

  function findNode(nodeId: string) {
    return loadedAs(installTemplateSilent.getInstall, ({ template }) =>
      template?.stage?.flatMap(({ item = [] }) => item).find(({ id }) => id === nodeId),
    )
  }
  const request = { ...scope, id: scope.installId }

  async function editRemark(): Promise<void> {
    const { node } = target()
    const noteOf = ({ content = '', images = [] }: InstallNode) => ({ content, imageList: [...images] })
    const state = noteOf(node)
    await dialogs.note({
      title: '备注信息及图片',
      line: node.id,
      upload: installTemplateUpload,
      state,
      write: changesOver({
        find: findNode(node.id),
        request,
        draftOf: noteOf,
        start: state,
        async write({ content, imageList: images }) {
          const data = { ...keys(), __type: 'editItemContentWithImage' as const, content, images }
          const result = await installTemplate(data)
          if (succeeded(result)) {
            Object.assign(target().node, { content, images })
            takeStart(result.response)
          }
          return result
        },
      }),
    })
  }

  return { tick, pickTime, addNode, addOption, editRemark }
}
