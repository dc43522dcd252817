interface Network {
  /** "wifi", "5g", "4g", "3g", "2g", "ethernet", "unknown" or "none" */
  type(): Promise<string>
}

/** Only some browsers tell of it. */
declare global {
  interface Navigator {
    connection?: { type?: string; effectiveType?: string }
  }
}

/** No system tells it, but some engines estimate it. */
export const cellularGeneration = () => navigator.connection?.effectiveType?.replace('slow-', '') ?? '4g'

/** A browser that knows no more than that it is online says "wifi". The phone package asks the system. */
export const network: Network = {
  async type() {
    if (!navigator.onLine) return 'none'
    return navigator.connection?.type === 'cellular' ? cellularGeneration() : 'wifi'
  },
}
