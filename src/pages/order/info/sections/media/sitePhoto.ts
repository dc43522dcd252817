import type { Waiting } from './useOutbox'

/** A photo of the server has an `id`. One that is only on the phone is what waits there. */
export type SitePhoto = { url?: string } & ({ id: string; waiting?: undefined } | { waiting: Waiting<string> })
