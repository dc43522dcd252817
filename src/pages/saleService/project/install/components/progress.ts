import type { InstallItemRecord, InstallNode, InstallStage, ItemNotice } from '@/api/installService/project'

export interface Step {
  index: number
  id: string
  title?: string
  done: boolean
}

export const finishStep = { id: 'end', title: '完结' }

/** The stages, and the finish behind them. Without stages there is nothing to finish either. */
export function stepsOf({ template, overMsg }: InstallItemRecord): Step[] {
  if (!template?.stage?.length) return []
  const all = [...template.stage, { ...finishStep, time: overMsg?.time }]
  return all.map(({ id, title, time }, index) => ({ index, id, title, done: Boolean(time) }))
}

/** In the list of the whole company, an item is only for those in charge of it to change. */
export function allowEdit({ isOver, chargeMan = [] }: InstallItemRecord, isFromList: boolean, staffId?: string) {
  return !isOver && (!isFromList || chargeMan.some(({ id }) => id === staffId))
}

/** What a notice tells: about a node, or else about the finish. */
export function noticeSubject(
  { projectData, title }: InstallItemRecord,
  about?: { stage: InstallStage; node: InstallNode },
): Omit<ItemNotice, 'staff' | 'remark'> {
  return {
    isEndTab: !about,
    project: { id: projectData?.id ?? '', str: projectData?.name ?? '' },
    title,
    progressTitle: about ? about.stage.title : finishStep.title,
    stageName: about?.node.name ?? '',
    images: about?.node.images ?? [],
    files: about?.node.file ?? [],
  }
}
