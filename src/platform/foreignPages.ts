interface ForeignPages {
  /** What a page of another origin may do in a frame */
  sandbox: string
  /** Shows a document outside of the app, where no document service may run inside it. Rejects when nothing can. */
  openDocument?(address: string, name: string): Promise<void>
}

/** In a browser they may run their scripts. The phone package allows none: they could call the phone's plugins. */
export const foreignPages: ForeignPages = { sandbox: 'allow-scripts allow-popups' }
