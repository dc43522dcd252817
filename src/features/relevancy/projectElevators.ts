import type { ElevatorChoice } from '@/api/common'
import type { APICall, PagingReply } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import type { ElevatorsRequest, StorageCommonRelevancyProjectItem as ProjectLink } from '@/api/storage/relevancy'
import { namedList, several } from '@/components/dialog/pickLists'

/** A custom project has none. */
export const hasElevators = (project: ProjectLink | null) => project?.source === 'plot' || project?.source === 'project'

/** Picks elevators of a project, as references that are named by their positions. */
export function elevatorList(api: APICall<ElevatorsRequest, PagingReply<ElevatorChoice>>, project: ProjectLink) {
  return several({
    ...namedList('选择电梯', injectAPIData(api, { project })),
    listItemText: 'info.position',
    resultFormatter: ({ id, info }: ElevatorChoice) => ({ id, str: info?.position ?? '' }),
  })
}
