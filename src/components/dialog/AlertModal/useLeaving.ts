import { onBeforeUnmount, ref, type ShallowRef, shallowReactive, watch } from 'vue'
import { backButton } from '@/mixins/backButton'
import { holdPage, tryUsePage } from '@/platform/shell'
import { leaveLoading } from '@/utils/helpers/common'
import type { ShownAlert } from './types'

/** Runs what the dialog may be left during. It answers nothing when it fails. `onPageLeft` runs if the page is left, too. */
export type Leavable = <Result>(work: () => Promise<Result>, onPageLeft?: () => void) => Promise<Result>

/**
 * Nobody has to wait in a dialog for its photos or its write. What was entered rests meanwhile, and after a failure it
 * comes back with the dialog.
 */
export function useLeaving(config: ShallowRef<ShownAlert | undefined>, show: (dialog: ShownAlert) => void) {
  const page = tryUsePage()
  const { openPopups } = backButton({ isComponent: true })
  /** What the user has left stays drawn, for its photos are still on their way. */
  const left = shallowReactive(new Set<ShownAlert>())
  const isUnmounted = ref(false)
  onBeforeUnmount(() => {
    isUnmounted.value = true
  })

  /** For one opening */
  function leavingOf(shown: ShownAlert): { leavable: Leavable; leave(): void; comeBack(): Promise<void> } {
    const popupsBelow = openPopups()
    let isLeavable = false
    /** The user has gone on before the photos had arrived, or the write had ended. */
    let isLeft = false

    /** Nothing else is asked, and the page is in sight. */
    function isFree(): boolean {
      const isAsking = Boolean(config.value) || openPopups() > popupsBelow
      return isUnmounted.value || (!isAsking && page?.isInSight !== false)
    }

    return {
      leavable(work, onPageLeft) {
        isLeavable = true
        return holdPage(page, work, onPageLeft).finally(() => {
          isLeavable = false
        })
      },

      leave(): void {
        if (!isLeavable) return
        isLeft = true
        left.add(shown)
        if (config.value !== shown) return
        config.value = undefined
        leaveLoading()
      },

      async comeBack(): Promise<void> {
        if (!isLeft) return
        isLeft = false
        // Another one may have waited for the same moment.
        while (!isFree()) await new Promise((resolve) => watch(isFree, resolve, { once: true }))
        if (!isUnmounted.value) show(shown)
      },
    }
  }

  return { left, leavingOf }
}
