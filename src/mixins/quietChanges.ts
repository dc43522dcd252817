import { nextTick } from 'vue'

/** Lets the watchers of a popup's values overlook what the program itself changes. */
export function quietChanges() {
  let isQuiet = false
  let timer: ReturnType<typeof setTimeout> | undefined
  return {
    isQuiet: () => isQuiet,
    /** A burst of changes is one quiet time, which ends 100 ms after the last of them. */
    begin(): void {
      isQuiet = true
      clearTimeout(timer)
      timer = setTimeout(async () => {
        await nextTick()
        isQuiet = false
      }, 100)
    },
  }
}
