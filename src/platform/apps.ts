import { openScheme } from './links'

/** Between the tap and the other app lies a question of the system, in some browsers. */
const patience = 1500

/** The phone package asks the system. */
export const launcher = { open: openByLink }

/** Hands the address to the app that owns its scheme. Answers whether there is one. */
export const openApp = (address: string) => launcher.open(address)

/** Browsers tell nobody which apps there are: one has taken over when this app loses the screen. */
function openByLink(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const finish = (isTaken: boolean) => {
      clearTimeout(timer)
      window.removeEventListener('blur', onLeave)
      document.removeEventListener('visibilitychange', onLeave)
      resolve(isTaken)
    }
    const onLeave = () => finish(true)
    const timer = setTimeout(() => finish(false), patience)
    window.addEventListener('blur', onLeave)
    document.addEventListener('visibilitychange', onLeave)
    openScheme(address)
  })
}
