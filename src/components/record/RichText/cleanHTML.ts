import createPurifier from 'dompurify'
import { Server } from '@/utils/environments'

const words = (text: string) => text.split(' ')

const textMarks = words('a b big br code del em font i img ins mark s small span strike strong sub sup u')
const blocks = [
  ...words('address article aside blockquote center dd div dl dt fieldset figcaption figure footer header'),
  ...words('h1 h2 h3 h4 h5 h6 hr legend li main nav ol p pre section ul'),
]
const tableParts = words('caption col colgroup table tbody td tfoot th thead tr')
const looks = [
  ...words('align alt bgcolor color face height size start style title valign width'),
  ...words('border cellpadding cellspacing colspan rowspan span'),
]

const purifier = createPurifier(window)
purifier.addHook('uponSanitizeAttribute', (_element, attribute) => {
  if (attribute.attrName !== 'href' && attribute.attrName !== 'src') return
  attribute.attrValue = attribute.attrValue.replace(/^\/(?!\/)/, `${Server.origin}/`)
})
purifier.addHook('afterSanitizeAttributes', (element) => {
  // No wider than the page, and never out of shape, whatever size the editor gave it.
  if (element instanceof HTMLImageElement) Object.assign(element.style, { maxWidth: '100%', height: 'auto' })
  // Left to the browser, a middle click or a long press would open a colleague's file as a page of the app's own host.
  const address = element.getAttribute('href')
  if (address === null) return
  element.removeAttribute('href')
  element.setAttribute('data-address', address)
  element.setAttribute('role', 'link')
  element.setAttribute('tabindex', '0')
})

/** Leaves text, pictures, tables and links. Addresses on the server, which begin with one "/", become full ones. */
export function cleanHTML(html: string): string {
  return purifier.sanitize(html, {
    ALLOWED_TAGS: [...textMarks, ...blocks, ...tableParts],
    ALLOWED_ATTR: ['href', 'src', ...looks],
    ADD_URI_SAFE_ATTR: looks,
    ALLOWED_URI_REGEXP: /^(?:https?:|tel:|\/\/)/i,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
}
