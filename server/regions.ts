import type { Company } from './company'
import type { Operations } from './operation'
import type { Fields } from './request'

/**
 * Records that lie in a region: lists are filtered by a picked region, whose `id` is then its official number, and
 * what was picked in a form is kept as a reference.
 */
export function inRegions(operations: Operations, areas: Company['areas']): Operations {
  const wanted = ({ area, ...data }: Fields) => ({
    ...data,
    area: area && { str: areas.rows.find(({ aid }) => aid === area.id)?.mergename ?? '—' },
  })
  const kept = ({ area, ...data }: Fields) => ({
    ...data,
    ...(area && { area: { id: area.id, str: area.str ?? area.mergename } }),
  })
  return Object.fromEntries(
    Object.entries(operations).map(([path, operate]) => {
      if (path.endsWith('/getList')) return [path, (call) => operate({ ...call, data: wanted(call.data) })]
      if (/\/(add|edit)$/.test(path)) return [path, (call) => operate({ ...call, data: kept(call.data) })]
      return [path, operate]
    }),
  )
}
