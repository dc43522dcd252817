import type { ShallowRef } from 'vue'
import { getToken, succeeded } from '@/api/createAPI'
import { tellIfUnderway, writeAlone } from '@/api/writeOnce'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { askedWrite, tellUnsent } from '@/mixins/useSave'
import { tryUsePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { warn } from '@/utils/log'
import type { AlertModalConfig, AlertModalResult, ShownAlert } from './types'
import type { Leavable } from './useLeaving'

export type Outcome = Omit<AlertModalResult, 'state'>

export const cancelled = (): Outcome => ({ status: { confirm: false, cancel: true } })

/** What follows when a button of a dialog is pressed. `open` is the one on the screen. */
export function useDecision(open: ShallowRef<ShownAlert | undefined>) {
  const page = tryUsePage()
  const dialogs = usePageDialogs()
  const subjectOf = ({ title }: AlertModalConfig) => JSON.stringify([page?.route, page?.query, title])

  /**
   * Names what a dialog changes, such as the note on one node: that takes one change at a time. Records may be added side
   * by side, and a question that closes on a failure loses nothing typed: these have no name. Each user has their own:
   * whoever signs in next waits for nothing that the last one has left on its way.
   */
  function targetOf(config: AlertModalConfig): string | undefined {
    const { adds, line, state, closeOnFailure } = config
    const mayOverlap = closeOnFailure || (adds && line === undefined)
    return mayOverlap ? undefined : JSON.stringify([getToken(), subjectOf(config), line ?? state])
  }

  /** Tells the user if the same thing is still being written. A new dialog would put the old text back over it. */
  function tellIfWritten(config: AlertModalConfig): boolean {
    const target = targetOf(config)
    return target !== undefined && tellIfUnderway(target)
  }

  /** For one opening: how it ends. No answer holds it open. */
  function decisionOf(shown: ShownAlert, config: AlertModalConfig, leavable: Leavable) {
    const target = targetOf(config)
    const tryToWrite = askedWrite(dialogs, Boolean(config.adds) && subjectOf(config))

    async function haveUploadsArrived(): Promise<boolean> {
      let haveArrived = false
      // Answers nothing: the page is still to be written on.
      const work = async () => {
        haveArrived = !shown.uploads || (await shown.uploads.haveArrived())
      }
      // Not if the page was submitted, and has given its place to another.
      await leavable(work, () => page?.isInSight && tellUnsent())
      return haveArrived
    }

    /** Tells the user what is wrong. */
    function hasObjection(): boolean {
      const objection = config.check?.(shown.state)
      if (objection) showToast(objection)
      const refusal = !objection && config.refuse?.(shown.state)
      if (refusal) void dialogs.alert({ title: refusal })
      return Boolean(objection || refusal)
    }

    async function write() {
      const run = async () => config.write?.(shown.state)
      // Until it ends no other opening writes the same, not even one that comes back with its photos.
      const result = await tryToWrite(() => (target ? writeAlone(target, run) : run()), config.ask)
      return result && succeeded(result) ? result.response : undefined
    }

    return async (status: Outcome['status']): Promise<Outcome | undefined> => {
      try {
        if (status.confirm && (!(await haveUploadsArrived()) || open.value !== shown || hasObjection()))
          return undefined
        const wish = await config.actionInterceptor?.({ status, state: shown.state })
        if ((wish as { cancel?: unknown } | undefined)?.cancel === true) return undefined
        if (status.cancel || !config.write) return { status }
        const response = await leavable(write)
        if (response) return { status, response }
        return config.closeOnFailure ? cancelled() : undefined
      } catch (error) {
        warn(`The check or the write of a dialog failed: ${error}`)
        // What the user typed must not be lost, but there must be a way out.
        return status.confirm ? undefined : { status }
      }
    }
  }

  return { tellIfWritten, decisionOf }
}
