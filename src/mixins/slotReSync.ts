import { getCurrentInstance, nextTick } from 'vue'

/** Answers a function that draws the component once more, at most once per tick, so that it may be called while drawing. */
export function slotReSync(): () => void {
  const component = getCurrentInstance()?.proxy
  let pending = false
  return () => {
    if (pending) return
    pending = true
    component?.$forceUpdate()
    void nextTick().then(() => {
      pending = false
    })
  }
}
