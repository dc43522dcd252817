import type { Reference } from '@/api/createAPI'
import type { FaultLibModels } from '@/api/order/repair'

export interface ElevatorModel extends Reference {
  /** With its brand */
  render: string
  submit: { brandId?: string; categoryId?: string }
}

export interface Brand extends Reference {
  children: ElevatorModel[]
}

/** The brands, each with its models. A model of an unknown brand is left out. */
export function brandsOf({ brand = [], category = [] }: FaultLibModels = {}): Brand[] {
  return brand.map(({ id, text: name = '', sourceId }) => ({
    id,
    str: name,
    children: category
      .filter(({ brandId }) => String(brandId) === String(sourceId))
      .map(({ id, text = '', brandId, sourceId: categoryId }) => ({
        id,
        str: text,
        render: `${name} - ${text}`,
        submit: { brandId, categoryId },
      })),
  }))
}
