import type { OrderTypeId } from '../../../src/api/order/records'
import type { Operations } from '../../operation'

export const allTypes = ['maintain', 'repair', 'inspect'] as const

/** Puts the operations, given by their names, below the path of each of these types of order. */
export function forTypes(typeIds: readonly OrderTypeId[], make: (typeId: OrderTypeId) => Operations): Operations {
  return Object.fromEntries(
    typeIds.flatMap((typeId) =>
      Object.entries(make(typeId)).map(([name, operate]) => [`/weixin/videru.${typeId}/${name}`, operate]),
    ),
  )
}
