// The loading mark and the toasts that a call shows by itself.

export type Outcome = 'success' | 'fail' | 'forbidden' | 'tokenExpired'

/**
 * What a call shows its user. True or false stands for all flags, a missing flag is off. An operation made with `true` or
 * `writes` changes records: the other pages follow it.
 */
export type AutoConfig = boolean | { loading?: boolean; toast?: boolean | ToastFlags; writes?: true }
type ToastFlags = Partial<Record<Outcome, boolean>>
type FlagPath = 'loading' | `toast.${Outcome}`

const silentSuccess = autoConfigHelper(true, ['toast.success'])
export const presets = {
  silentSuccess,
  silentWrite: { ...silentSuccess, writes: true } satisfies AutoConfig,
  selfManaged: autoConfigHelper(true, ['toast.success', 'toast.fail']),
  passive: autoConfigHelper(true, ['loading', 'toast.success']),
  muted: autoConfigHelper(true, ['loading', 'toast.success', 'toast.fail']),
}

/**
 * For what nobody has asked for by a tap. A hotspot's page may come with the status of a refusal, each time anew, so that
 * says nothing either.
 */
export const wordless: AutoConfig = { toast: { tokenExpired: true } }

/** All flags set to `base`, only the listed ones to the opposite. */
export function autoConfigHelper(base: boolean, opposite: FlagPath[]): Exclude<AutoConfig, boolean> {
  const flag = (path: FlagPath) => opposite.includes(path) !== base
  return {
    loading: flag('loading'),
    toast: {
      success: flag('toast.success'),
      fail: flag('toast.fail'),
      forbidden: flag('toast.forbidden'),
      tokenExpired: flag('toast.tokenExpired'),
    },
  }
}

const allToasts: ToastFlags = { success: true, fail: true, forbidden: true, tokenExpired: true }

export function flagsOf(auto: AutoConfig) {
  const { loading, toast, writes } = typeof auto === 'boolean' ? { loading: auto, toast: auto, writes: auto } : auto
  return { loading, toast: toast === true ? allToasts : toast || {}, writes }
}
