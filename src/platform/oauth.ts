import { testAccounts } from './testAccounts'

interface Provider {
  /** Whether what the sign-in needs is installed on this phone */
  isInstalled(): Promise<boolean>
}

/** The sign-ins reject with an error that carries the phone's `code`. */
export interface OAuthProviders {
  weixin: Provider & {
    /** Asks the user. Answers the authorisation code for the server. */
    authorize(): Promise<string | undefined>
  }
  apple: Provider & {
    signIn(): Promise<void>
    signOut(): Promise<void>
    /** The record that proves the user to the server */
    getUserInfo(): Promise<Record<string, unknown> | undefined>
  }
}

/** Accounts of other companies that open this app. A browser has none, the phone package adds its own. */
export const oauth: Partial<OAuthProviders> = import.meta.env.DEV ? testAccounts : {}
