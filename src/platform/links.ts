/** A browser opens any page of the web in a tab of its own. The phone package refuses those on its own host. */
export const links = { isOutside: (_url: URL) => true }

/** Opens a web page in the system's browser. Records hold addresses of all kinds: what is none is ignored. */
export function openURL(address: string): void {
  const url = parse(address)
  if (!url || !/^https?:$/.test(url.protocol) || !links.isOutside(url)) return
  // Colleagues upload what they like. Opened as a page of the app's own host, it could read the sign-in: it is saved.
  const isOwn = url.host === location.host
  // The server may lead from http to https, where a link can't ask any more for a file to be saved.
  if (isOwn) url.protocol = location.protocol
  click({ href: url.href, target: '_blank', rel: 'noopener', ...(isOwn && { download: '' }) })
}

/** Hands an address to the app that owns its scheme. For those that this app has made itself, never for one of a record. */
export function openScheme(address: string): void {
  click({ href: address })
}

function click(link: Partial<HTMLAnchorElement>): void {
  Object.assign(document.createElement('a'), link).click()
}

/** People type "www.shop.cn" and "shop.cn:8080" without a scheme. */
function parse(address: string): URL | undefined {
  const hasScheme = /^\s*([a-z][a-z\d+-]*:|[a-z][a-z\d+.-]*:\/\/)/i.test(address)
  try {
    return new URL(hasScheme ? address : `http://${address}`)
  } catch {
    return undefined
  }
}
