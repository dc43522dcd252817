import { shallowReactive } from 'vue'
import type {
  LineMark,
  PlanCounts,
  StorageCheckStoreGoodsItem,
  StorageCheckStoreInfo,
  StorageCheckStoreMarkResult,
} from '@/api/storage/checkStore'
import { getSequencer } from '@/utils/helpers/common'

/**
 * What the page knows of its plan. Many marks are on their way at once and answer in any order, so each request takes a
 * turn when it is sent, and no answer undoes a mark of a later turn.
 */
export function createTally() {
  const marks = shallowReactive(new Map<string, { markedAt: number; mark?: LineMark }>())
  const markedAt = (id: string) => marks.get(id)?.markedAt ?? 0
  let readAt = 0
  let countedAt = 0

  const tally = shallowReactive({
    /** The plan as it was last read whole */
    info: undefined as StorageCheckStoreInfo | undefined,
    counts: {} as PlanCounts,
    nextTurn: getSequencer().next,

    markOf: (line: StorageCheckStoreGoodsItem) => marks.get(line.id)?.mark ?? line.mark,

    updateFromReload(turn: number, plan?: StorageCheckStoreInfo, lines: readonly StorageCheckStoreGoodsItem[] = []) {
      if (plan && turn > readAt) {
        readAt = turn
        tally.info = plan
      }
      count(turn, plan)
      // A mark that is on its way meanwhile still counts when it is answered.
      for (const { id, mark } of lines) if (turn > markedAt(id)) marks.set(id, { markedAt: markedAt(id), mark })
    },

    updateFromRemote(turn: number, answer: StorageCheckStoreMarkResult = {}) {
      count(turn, answer.checkStoreInfo)
      for (const { id, mark } of answer.markCheckStoreGoodsList ?? []) {
        if (turn > markedAt(id)) marks.set(id, { markedAt: turn, mark })
      }
    },

    /** Takes over what the user has saved. */
    amend(changes: Partial<StorageCheckStoreInfo>) {
      if (tally.info) tally.info = { ...tally.info, ...changes }
    },
  })

  function count(turn: number, counts?: PlanCounts): void {
    if (!counts || turn < countedAt) return
    countedAt = turn
    tally.counts = counts
  }

  return tally
}
