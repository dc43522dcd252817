import { computed, shallowRef } from 'vue'

/** In pixels */
export const cancelTouchMoveThreshold = 150

type Finger = Pick<Touch, 'identifier' | 'clientY'>
export type Fingers = Partial<Record<'touches' | 'changedTouches', ArrayLike<Finger>>>

/** One finger holds a button; far enough above where it came down, letting go cancels. Other fingers don't count. */
export function useHoldGesture(onEnd: (isCanceled: boolean) => void) {
  const hold = shallowRef<{ id: number; startY: number; y?: number }>()
  const willCancel = computed(
    () => hold.value?.y !== undefined && hold.value.startY - hold.value.y > cancelTouchMoveThreshold,
  )
  const tracked = (fingers: ArrayLike<Finger> = []) =>
    Array.from(fingers).find(({ identifier }) => identifier === hold.value?.id)

  function end(isCanceled: boolean): void {
    if (!hold.value) return
    hold.value = undefined
    onEnd(isCanceled)
  }

  return {
    isHeld: computed(() => Boolean(hold.value)),
    willCancel,
    end,
    /** Answers whether a hold has begun. `offset` counts as a way up that is made already. */
    begin({ changedTouches }: Fingers, offset = 0): boolean {
      const finger = changedTouches?.[0]
      if (hold.value || !finger) return false
      hold.value = { id: finger.identifier, startY: finger.clientY + offset }
      return true
    },
    move({ touches }: Fingers): void {
      const finger = tracked(touches)
      if (hold.value && finger) hold.value = { ...hold.value, y: finger.clientY }
    },
    lift: ({ changedTouches }: Fingers) => tracked(changedTouches) && end(willCancel.value),
    abort: ({ changedTouches }: Fingers) => tracked(changedTouches) && end(true),
  }
}
