import type { PlanElevator } from '@/api/order/plan'

export interface PlotBlock<Line> {
  id: string
  plotId: string
  name: string
  lines: Line[]
}

/** About three screens. A block is drawn whole, so a large plot is cut into several. */
const mostLines = 40

/** The lines by their plots, in the order in which those first appear. */
export function blocksOf<Line extends { elevator: PlanElevator }>(lines: readonly Line[]): PlotBlock<Line>[] {
  const plots = new Map<string, PlotBlock<Line>[]>()
  for (const line of lines) {
    const { id: plotId = '', str: name = '' } = line.elevator.plot ?? {}
    const blocks = plots.get(plotId) ?? []
    const last = blocks[blocks.length - 1]
    if (last && last.lines.length < mostLines) last.lines.push(line)
    else blocks.push({ id: `${plotId}/${blocks.length}`, plotId, name, lines: [line] })
    plots.set(plotId, blocks)
  }
  return [...plots.values()].flat()
}

const linesOfScreen = 15

/** So many are drawn before the page is first shown. */
export function blocksInFirstScreen(blocks: readonly PlotBlock<unknown>[]): number {
  let count = 0
  for (let lines = 0; lines < linesOfScreen; count += 1) lines += blocks[count]?.lines.length ?? linesOfScreen
  return count
}
