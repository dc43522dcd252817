import { settings } from '@/config/settings'
import { openScheme, openURL } from '@/platform/links'
import { AppDefaultAvatarPath, Device, Platform, Server } from '../environments'

/** Paths that begin with "/" lie on the server. */
export function getFullURL<Path extends string | null | undefined>(path: Path): Path | string {
  return path?.startsWith('/') ? Server.origin + path : path
}

/** The picture of a member of staff, or one that stands for it. */
export function avatarURL(path?: string | null): string {
  return getFullURL(path) || AppDefaultAvatarPath
}

interface URLSchemeRule {
  match(url: string): boolean
  convert(url: string): string
}

const { first, second, third } = settings.shops

/** The link for the app that owns it, if there is one. */
export function tryConvertURLScheme(url: string): string | undefined {
  return tryConvertURLScheme.rules.find((rule) => rule.match(url))?.convert(url)
}
tryConvertURLScheme.rules = [
  {
    match: (url) => isOnDomain(url, first.domains),
    convert: (url) => replaceScheme(url, first.scheme),
  },
  {
    match: (url) => isOnDomain(url, second.domains),
    convert(url) {
      const params = {
        category: 'jump',
        des: 'getCoupon',
        sourceValue: 'babel-act',
        sourceType: 'babel',
        url,
        M_sourceFrom: 'h5auto',
        msf_type: 'auto',
      }
      return `${second.scheme}://virtual?params=${encodeURIComponent(JSON.stringify(params))}`
    },
  },
  {
    match: (url) => isOnDomain(url, third.domains),
    convert: (url) =>
      Device.ios ? replaceScheme(url, third.iosScheme) : `${third.androidScheme}://?h5Url=${encodeURIComponent(url)}`,
  },
] as URLSchemeRule[]

/** In "https://shop.cn:1@other.cn" and "https://other.cn\.shop.cn" the host is another one. */
function isOnDomain(url: string, domains: readonly string[]): boolean {
  const host = url.match(/^https?:\/\/([\w.-]+)(:\d+)?([/?#]|$)/i)?.[1]?.toLowerCase()
  return domains.some((domain) => host === domain || host?.endsWith(`.${domain}`))
}

function replaceScheme(url: string, scheme: string): string {
  return url.replace(/^\w+/, scheme)
}

/** Opens an address of a record outside the app: a shop in its own app, a number in the phone's, a page in the browser. */
export function openExternalURL(url: string): void {
  const [, number] = /^\s*tel:(.*)/i.exec(url) ?? []
  const appLink = tryConvertURLScheme(url)
  // Escaped characters have digits that belong to no number.
  if (number) dial(number.replace(/%2b/gi, '+').replace(/%../g, ''))
  else if (appLink) openScheme(appLink)
  else openURL(url)
}

/** Calls a number of a record. With "*" or "#" it would be a command to the phone, such as to forward all calls. */
export function dial(number?: string | null): void {
  const digits = String(number).replace(/[^\d+]/g, '')
  if (digits) openScheme(`${Platform.APP ? 'tel:' : 'tel://'}${digits}`)
}
