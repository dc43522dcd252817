// Where a delivery goes. Its order, its project and its elevators depend on one another.
import type { Reference } from '@/api/createAPI'
import type { DeliveryDraft } from '@/api/storage/delivery'
import type { StorageCommonRelevancyOrderItem, StorageCommonRelevancyProjectItem } from '@/api/storage/relevancy'
import { StorageDeliveryTypes } from '@/utils/enums/storage/delivery'

export type Target = Pick<DeliveryDraft, 'type' | 'project' | 'elevator' | 'relevancy'>

const noOrder = () => ({ relevancy: { orderList: [] } })

export const isSameProject = (one: Target['project'], other: Target['project']) =>
  one?.id === other?.id && one?.source === other?.source

export function toProject(before: Target, project: StorageCommonRelevancyProjectItem): Partial<Target> {
  return isSameProject(before.project, project) ? {} : { project, elevator: null, ...noOrder() }
}

/** The order stays as long as the number of elevators does. */
export function toElevators(before: Target, elevators: Reference[]): Partial<Target> {
  const elevator = elevators.length > 0 ? elevators : null
  return elevators.length === (before.elevator?.length ?? 0) ? { elevator } : { elevator, ...noOrder() }
}

/** An order says all the rest. Taking it away changes nothing else. */
export function toOrder(order?: StorageCommonRelevancyOrderItem): Partial<Target> {
  if (!order) return noOrder()
  const { plot, wygroup, elevator } = order
  const unit = wygroup?.id ? { id: wygroup.id, str: wygroup.str ?? '' } : undefined
  return {
    relevancy: { orderList: [order] },
    type: StorageDeliveryTypes.install,
    project: plot?.id ? { id: plot.id, str: plot.str ?? '', source: 'plot', wygroup: unit } : null,
    elevator: elevator?.id ? [{ id: elevator.id, str: elevator.info?.position ?? '' }] : null,
  }
}
