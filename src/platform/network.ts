export interface Network {
  /** "wifi", "5g", "4g", "3g", "2g", "ethernet", "unknown" or "none" */
  type(): Promise<string>
}

/** Only some browsers tell of it. */
declare global {
  interface Navigator {
    connection?: { type?: string; effectiveType?: string }
  }
}

/** A browser that knows no more than that it is online says "wifi". The phone package asks the system. */
export const network: Network = {
  async type() {
    if (!navigator.onLine) return 'none'
    const { type, effectiveType = '4g' } = navigator.connection ?? {}
    return type === 'cellular' ? effectiveType.replace('slow-', '') : 'wifi'
  },
}
