import type { AreaChoice } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import type { Field } from '@/components/form/FormItems/fields'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'

/** Lists want the official number of the area as its id. */
export const areaFilter: FilterPopupItem<'area'> = {
  type: 'area',
  label: '地区',
  prop: 'area',
  convert: { custom: (area?: AreaChoice | null) => (area ? { ...area, id: area.aid } : undefined) },
}

export const areaField: Field<{ area: unknown }> = {
  type: 'area',
  label: '地区',
  prop: 'area',
  required: true,
  // Just picked, or as the record came from the server.
  valueRender: (area: AreaChoice & Reference) => area.mergename ?? area.str,
}
