import type { ChosenFaultPoint, FaultPoint } from '@/api/order/records'
import { buildTreeFromSortedDataBy, lineageOf } from '@/utils/helpers/value'

/** The parts with their modules and fault points, and each fault point as it is sent, from the last to the first. */
export function faultTree(catalogue: readonly FaultPoint[] = []) {
  const sorted = [1, 2, 3].flatMap((level) => catalogue.filter((entry) => Number(entry.level) === level))
  const { root, list } = buildTreeFromSortedDataBy(sorted, 'id', 'fid', ({ fid }) => String(fid) === '0')
  const points = list
    .filter(({ raw }) => Number(raw.level) === 3)
    .map((node): ChosenFaultPoint => {
      const info = lineageOf(node)
      return { id: node.id, name: node.raw.name, str: info.map(({ name }) => name).join(' - '), info }
    })
  return { parts: root, points: points.reverse() }
}

/** Part, module and fault point. What the way to it lacks stays empty. */
export function cellsOf({ info = [] }: ChosenFaultPoint): string[] {
  return ['', '', '', ...info.map(({ name = '' }) => name)].slice(-3)
}
