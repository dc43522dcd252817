// What becomes of the addresses in records: one table for the tests of the browser and of the phone package.
import { vi } from 'vitest'
import { openExternalURL } from './url'

const { host, hostname, origin } = location
const nothing = 'does nothing'
const refused = [
  ...['itms-services://?action=download-manifest&url=https://a.cn/1', 'intent://a.cn', 'alipays://a.cn', 'weixin://a'],
  ...['androidamap://viewMap', 'sms:10086', 'mailto:wang@a.cn', `capacitor://${host}/1.html`, 'file:///1.html'],
  ...['javascript:alert(1)', ' JavaScript:alert(1)', 'java\nscript:alert(1)', 'data:text/html,1', `blob:${origin}/1`],
  ...['about:blank', 'te\nl:**21*10086%23', 'tel:*%23', ''],
]

/** The package's own host delivers the phone's files, and loads them in the place of the app. */
export const addresses: readonly (readonly [address: string, inBrowser: string, inPackage: string])[] = [
  [`${origin}/upload/1.html`, `saves ${origin}/upload/1.html`, nothing],
  [`//${host}/upload/1.svg`, `saves ${origin}/upload/1.svg`, nothing],
  [`https://${host}/upload/1.xml`, `saves ${origin}/upload/1.xml`, nothing],
  [`https://${hostname}/1.html`, `opens https://${hostname}/1.html`, nothing],
  ['https://shop.cn/a?b#c', 'opens https://shop.cn/a?b#c', 'opens https://shop.cn/a?b#c'],
  ['www.shop.cn:8080/a', 'opens http://www.shop.cn:8080/a', 'opens http://www.shop.cn:8080/a'],
  ['tel:0571-8600 0000', 'calls tel:057186000000', 'calls tel:057186000000'],
  ['TEL:%2B86%EF%BC%88571%EF%BC%89', 'calls tel:+86571', 'calls tel:+86571'],
  ['tel:**21*10086%23', 'calls tel:2110086', 'calls tel:2110086'],
  ...refused.map((address) => [address, nothing, nothing] as const),
]

/** What a tap on the address does. */
export function outcomeOf(address: string): string {
  const outcomes: string[] = []
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    const isPage = this.target === '_blank' && this.rel === 'noopener'
    outcomes.push(`${this.hasAttribute('download') ? 'saves' : isPage ? 'opens' : 'calls'} ${this.href}`)
  })
  openExternalURL(address)
  click.mockRestore()
  return outcomes.join() || nothing
}
