/** They run something, show a file, or load a page in the place of the app. */
const refusedSchemes = ['javascript:', 'vbscript:', 'data:', 'blob:', 'file:', 'about:', 'intent:']

/** A browser opens any page of the web in a tab of its own. The phone package refuses those on its own host. */
export const links = { isOutside: (_url: URL) => true }

/** Opens the address in the system's browser, or in the app that owns its scheme. What can't be opened is ignored. */
export function openURL(address: string): void {
  const url = parse(address)
  if (!url || refusedSchemes.includes(url.protocol) || !links.isOutside(url)) return
  const isWebPage = url.protocol === 'http:' || url.protocol === 'https:'
  const link = Object.assign(document.createElement('a'), { href: url.href, rel: 'noopener' })
  if (isWebPage) link.target = '_blank'
  link.click()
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
