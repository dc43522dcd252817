/*
 * Settings for the pick lists of a repair report: plot, elevator, mechanics and fault description.
 * Each one joins a data source with how an entry is shown and what is handed back once chosen. The
 * elevator list depends on the plot, which it gets through a function.
 */
import { type ElevatorChoice, getList, type ListSearch, type PlotChoice } from '@/api/common'
import type { Reference } from '@/api/createAPI'
import { getFaultDescriptionList } from '@/api/order/report'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList, several, toReference } from '@/components/dialog/pickLists'
import { plotList } from '@/features/elevators/fields'
import { elevatorTitle } from '@/features/orders/orderTexts'
import { servingStaff, staffList } from '@/features/staff/staffLists'

/** `extra` is its plot. */
export type ChosenElevator = Reference & { extra?: Reference }

/**
 * `str` is the bare position, unlike the fuller title in the list; without a plot `extra` is
 * undefined.
 */
export function chosenElevator({ id, info, plot }: ElevatorChoice): ChosenElevator {
  return { id, str: info?.position ?? '', extra: plot && { id: plot.id, str: plot.str } }
}

export const plots: ListModalSettings = {
  ...plotList(),
  enableClearButton: true,
  // Keeps `area` next to the reference, which `toReference` alone is not relied on to do.
  resultFormatter: (plot: PlotChoice) => ({ ...toReference(plot), area: plot.area }),
}

/** Those of the plot, or all while there is none. */
export function elevators(plotId: () => string | undefined): ListModalSettings {
  // `plotId` is called with every request, so a plot chosen after these settings were built still
  // counts.
  const ask = (search: ListSearch) => getList({ ...search, name: 'elevator', filter: { plot: { id: plotId() } } })
  return {
    ...namedList('请选择', ask),
    enableClearButton: true,
    listItemText: (elevator: ElevatorChoice) => elevatorTitle(elevator, ' '),
    listItemNote: ({ status, wygroup }: ElevatorChoice) =>
      (status?.run ? `[${status.run.str}]` : '') + (wygroup?.str ?? ''),
    resultFormatter: chosenElevator,
  }
}

/** Those to whom a report can be dispatched */
export function mechanics(): ListModalSettings {
  // Each choice is cut down to the three fields a report takes over.
  return several(staffList(servingStaff, { value: ({ id, name, mobile }) => ({ id, name, mobile }) }))
}

/**
 * The text itself is identity, label and result, so the form receives a plain string and not a
 * reference.
 */
export const faultDescriptions: ListModalSettings = {
  ...namedList('请选择故障描述', (search) => getFaultDescriptionList({ ...search, content: search.keywords })),
  enableClearButton: true,
  listItemIdentity: 'content',
  listItemText: 'content',
  resultFormatter: 'content',
}
