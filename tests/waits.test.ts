// On a weak network each answer takes a second or more: what a page asks one after the other, its user waits for.
import { knownOrders } from '@server/orders/known'
import { expect, test } from 'vitest'
import { openApp, signIn } from './browser'
import { atTheElevator, waitForHome } from './onSite'
import { openAbove, sees } from './steps'

test.each([
  [`/pages/order/info/work?typeId=repair&orderId=${knownOrders.repair}`, ['repair/getInfo', 'findClient'], '工单单号'],
  ['/pages/office/sign/index', ['sign/prepare', 'geolocation'], '查看定位'],
  ['/pages/kitBox/remind/index', ['"calendar"', '"info"'], '标题:'],
])('%s asks for all that it shows at once', async (address, questions, content) => {
  const app = await openApp('/', atTheElevator)
  await signIn(app)
  await waitForHome(app)
  const asked: string[] = []
  let letGo = () => {}
  const released = new Promise<void>((resolve) => {
    letGo = resolve
  })
  await app.route(/\/(weixin|v5)\//, async (route) => {
    asked.push(`${route.request().url()} ${route.request().postData()}`)
    await released
    await route.continue()
  })
  await openAbove(app, address)
  await expect.poll(() => questions.filter((words) => !asked.some((call) => call.includes(words)))).toEqual([])
  letGo()
  await sees(app, content)
})
