// Rows of the filters that send an empty field too, where the common ones leave it out.
import type { Reference } from '@/api/createAPI'
import { idOf, sentAs, typedFilter } from '@/components/list/filters'
import { elevatorTypeFilter, plotFilter, wygroupFilter } from '@/features/elevators/fields'

export const positionFilter = typedFilter('电梯位置', 'info.position')

const typeFilter = sentAs(elevatorTypeFilter, (types?: Reference[] | null) => types?.map(idOf) ?? [])

/** All go into one record `elevator`. */
export const elevatorFilters = [wygroupFilter, plotFilter, typeFilter, positionFilter].map((item) => ({
  ...item,
  prop: `elevator.${item.prop}`,
}))
