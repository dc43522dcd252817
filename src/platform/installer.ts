interface Installer {
  /**
   * Hands a package to the system, which takes only what is signed like the installed app, and ends the app to replace
   * it. So there is an answer only when nothing was installed.
   */
  install(path: string): Promise<void>
}

/** A browser can install nothing, the phone package adds its own. */
export const installer: Partial<Installer> = {}
