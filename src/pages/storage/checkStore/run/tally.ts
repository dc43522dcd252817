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
 * turn when it is sent, and no answer undoes that of a later turn.
 */
export function createTally() {
  const marks = shallowReactive(new Map<string, { turn: number; mark?: LineMark }>())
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
      // A colleague may have counted the line since.
      for (const { id, mark } of lines) {
        const known = marks.get(id)
        if (known && known.turn < turn) marks.set(id, { ...known, mark })
      }
    },

    updateFromRemote(turn: number, answer: StorageCheckStoreMarkResult = {}) {
      count(turn, answer.checkStoreInfo)
      for (const { id, mark } of answer.markCheckStoreGoodsList ?? []) {
        if (turn > (marks.get(id)?.turn ?? 0)) marks.set(id, { turn, mark })
      }
    },

    /** A mark that is on its way meanwhile still counts when it is answered. */
    updateFromLook(turn: number, { id, mark }: StorageCheckStoreGoodsItem) {
      const markedAt = marks.get(id)?.turn ?? 0
      if (markedAt < turn) marks.set(id, { turn: markedAt, mark })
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
