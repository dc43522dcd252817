/** A photo of the server has an `id`. One that is only on the phone has its entry in the cache. */
export type SitePhoto = { url?: string } & ({ id: string; isLocal?: false } | { entry: string; isLocal: true })
