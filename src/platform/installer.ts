interface Installer {
  /** Hands a package to the system, which takes only what is signed like the installed app. Answers whether it did. */
  install(path: string): Promise<boolean>
}

/** A browser can install nothing, the phone package adds its own. */
export const installer: Partial<Installer> = {}
