// What colleagues do to a record while its form is open.
import { idOf } from '@server/ids'
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPage, topPage as top } from './browser'
import { callServer } from './onSite'
import { answer, button, openAbove } from './steps'

const edit = (kind: string) => `action=edit&actionData=${encodeURIComponent(JSON.stringify({ id: idOf(kind, 2) }))}`

/** The form, the call that loads its record, and a list in that */
const forms = [
  [`storage/supplier/form?id=${idOf('suppliers', 1)}`, '/v6/weixin.storage.supplier/getInfo', 'linkMan'],
  [`storage/supplier/goodsForm?id=${idOf('supplierArticles', 1)}`, '/v6/weixin.storage.supplier/goods', 'images'],
  [`storage/goodsCode/form?id=${idOf('goods', 37)}`, '/v6/weixin.storage.goodscode/getInfo', 'imageList'],
  [`user/contact/form?${edit('staff')}`, '/weixin/videru.team/getContactInfo', 'moreContact'],
  [`basic/wygroup/wystaff/form?${edit('wygroupStaff')}`, '/weixin/videru.basic.wygroup/staffFind', 'plot'],
  [`exam/dailylog/configForm?id=${idOf('dailyConfigs', 1)}`, '/weixin/videru.exam.dailyconfig/getInfo', 'staffs'],
  [`office/sign/config/form?id=${idOf('signRules', 1)}`, '/weixin/videru.office.signconfig/getInfo', 'signPlace'],
  [
    `saleService/project/install/form?project=${idOf('projects', 1)}&id=${idOf('installItems', 1)}`,
    '/v5/weixin.installservice.project/installTemplate',
    'elevatorBox',
  ],
] as const

test('a form leaves in each list what a colleague has added since it was opened', async () => {
  const app = await openPage('/pages/user/contact/index')
  const lost: string[] = []
  for (const [form, find, list] of forms) {
    let request = {}
    let added: unknown
    const listIn = (data: Record<string, unknown>) => ({ ...data, ...Object(data.staff) })[list] as unknown[]
    // The form comes a moment before the last entry.
    const loadEarly = async (route: Route) => {
      request = route.request().postDataJSON()
      const json = await (await route.fetch()).json()
      added = listIn(json.data).pop()
      await route.fulfill({ json })
    }
    await app.route(`**${find}`, loadEarly, { times: 1 })
    await openAbove(app, `/pages/${form}`)
    await button(top(app), /^(提交|确定)$/).tap()
    if (form.startsWith('storage')) await answer(app, '确定要提交吗？')
    await app.locator(`[data-page="pages/${form.split('?')[0]}"]`).waitFor({ state: 'detached' })
    const kept = listIn(await callServer(app, find, request))
    if (!kept.some((entry) => JSON.stringify(entry) === JSON.stringify(added))) lost.push(form)
  }
  expect(lost).toEqual([])
})
