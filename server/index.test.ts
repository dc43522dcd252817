// @vitest-environment node
import { expect, test } from 'vitest'
import { AccountantCashNature } from '../src/utils/enums/accountant/cash'
import { PushMessageTypes } from '../src/utils/enums/push'
import home from './areas/home'
import { onPanel } from './areas/panels'
import { timeOf } from './clock'
import { createCompany } from './company'
import { type Fault, forceFault } from './faults'
import { handle } from './index'
import type { Call } from './operation'
import type { Fields } from './request'
import { joinAreas } from './routes'

/**
 * Sends a request straight to handle, without a network. Form data is passed on as it is, so that
 * Request can set the multipart header with its boundary; everything else goes as JSON. The HTTP
 * status is put beside the fields of the answer, so a test can check both in one object.
 */
async function call(path: string, data: unknown, headers: Record<string, string> = {}) {
  const body = data instanceof FormData ? data : JSON.stringify(data)
  const response = await handle(new Request(`http://server${path}`, { method: 'POST', headers, body }))
  return { status: response.status, ...(await response.json()) }
}

/**
 * The given headers are returned together with the token, so a sandbox cookie stays on all later
 * calls of this person.
 */
async function signIn(mobile = '13800000001', headers: Record<string, string> = {}) {
  const { data } = await call('/weixin/login/login', { mobile, password: 'quorvel', mode: 'password' }, headers)
  return { ...headers, token: data.token as string }
}

test('a person signs in by password, by text message and by token, until signed out', async () => {
  const mobile = '13800000002'
  const code = { mobile, code: '246810', mode: 'code' }
  // A failed sign-in is still HTTP 200 and says so with code 0, unlike a token that is no longer
  // valid, which gets HTTP 400 below.
  expect(await call('/weixin/login/login', { mobile, password: 'wrong', mode: 'password' })).toMatchObject({
    status: 200,
    code: 0,
    msg: '密码错误',
  })
  // The same form fails here and succeeds after getCode, which shows that a code has to be
  // requested first.
  expect(await call('/weixin/login/login', code)).toMatchObject({ code: 0, msg: '验证码错误' })
  await call('/weixin/login/getCode', { mobile })
  expect(await call('/weixin/login/login', code)).toMatchObject({ code: 1, data: { staff: { name: '李明' } } })

  const { token } = await signIn(mobile)
  // Signing in by token hands back the same token instead of a new one.
  expect(await call('/weixin/login/login', { token, mode: 'token' })).toMatchObject({ code: 1, data: { token } })
  await call('/weixin/login/logout', null, { token })
  expect((await call('/weixin/login/login', { token, mode: 'token' })).status).toBe(400)
})

test('an unknown account is bound to a person and signs in from then on', async () => {
  const { code, data } = await call('/weixin/login/weixinLogin', { code: 'weixin-new' })
  // Code 2 means that the account is not bound to anybody yet. The key in the data ties the bind
  // form to this attempt.
  expect(code).toBe(2)
  const form = { from: 'weixin', mode: 'code', mobile: '13800000004', code: '246810', key: data.key }
  await call('/weixin/login/getCode', form)
  const bound = await call('/weixin/login/weixinBind', form)
  expect(await call('/weixin/login/weixinLogin', { code: 'weixin-new' })).toMatchObject({
    code: 1,
    data: { staff: { name: '赵晓燕' } },
  })
  // Unbinding makes the account unknown again, so the last call gets code 2 as the first one did.
  await call('/weixin/login/weixinUnbind', {}, { token: bound.data.token })
  expect((await call('/weixin/login/weixinLogin', { code: 'weixin-new' })).code).toBe(2)
})

test('calls need a token and the right to make them', async () => {
  const path = '/weixin/videru.basic.plot/add'
  // A missing token and an unknown one both give 400, while a known person without the right gets
  // 403.
  expect((await call('/weixin/staff/findClient', {})).status).toBe(400)
  expect((await call('/weixin/staff/findClient', {}, { token: 'made up' })).status).toBe(400)

  const mechanic = await signIn('13800000002')
  expect((await call(path, {}, mechanic)).status).toBe(403)
  // The permission list has to agree with the refusal just seen: the path that gave 403 is
  // reported as false.
  const request = { name: 'permission', target: [path, '/weixin/videru.maintain/start'] }
  expect((await call('/weixin/common/getList', request, mechanic)).data).toEqual({
    [path]: false,
    '/weixin/videru.maintain/start': true,
  })
})

test('people see the messages of the areas open to them, and one number of unread ones', async () => {
  const path = '/weixin/videru.main/index'
  const [manager, mechanic] = [await signIn(), await signIn('13800000002')]
  // The fields choose the area; without a __type the messages of all areas open to the person are
  // listed.
  const list = async (who: typeof manager, fields = {}) =>
    (await call(path, { __action: 'pushList', ...fields }, who)).data
  const panel = await call(path, { __type: 'videru' }, mechanic)
  const { unreadCount, list: messages } = await list(mechanic)
  // The panel of one area shows the same unread number as the list across areas.
  expect(panel.data.unreadPushCount).toBe(unreadCount)
  expect((await list(manager)).count).toBeGreaterThan(messages.length)
  expect((await call(path, { __type: 'accountant' }, mechanic)).status).toBe(403)

  await call(path, { __action: 'pushClick', id: messages[0].id }, mechanic)
  // Asking under another area still shows the number lowered by one, so the count isn't kept per
  // area.
  expect((await list(mechanic, { __type: 'storage' })).unreadCount).toBe(unreadCount - 1)
  // The manager's newest message stays unread, as reading is recorded per person.
  expect((await list(manager)).list[0].read).toBe(false)
})

test('whoever is sent to a reported fault hears of it at once', async () => {
  const [manager, mechanic] = [await signIn(), await signIn('13800000004')]
  const inbox = async () => (await call('/weixin/videru.main/index', { __type: 'videru' }, mechanic)).data
  // Taken before the report, so the test depends on the difference and not on how many messages
  // the samples hold.
  const before = await inbox()
  // These records come from a company built here, not from the one behind handle. The test works
  // because both give the same ids to the same records.
  const { staff, elevators } = createCompany()
  const colleague = staff.rows.find(({ mobile }) => mobile === '13800000004')
  const report = { elevator: elevators.rows.at(-1), staff: [colleague], remark: '电梯困人' }
  const { id } = await call('/weixin/videru.repair/assignRepair', report, manager)
  const after = await inbox()
  expect(after.unreadPushCount).toBe(before.unreadPushCount + 1)
  expect(after.pushList.list[0].info).toMatchObject({ id, staff: '王建国' })
})

test('whoever a receipt of money names hears of it, also without access to the books', async () => {
  const [manager, mechanic] = [await signIn(), await signIn('13800000004')]
  const path = '/v5/weixin.accountant.cash/'
  // The choices come from init, so the receipt uses values that the server itself offers.
  const { fundType, payway, cashAccount } = (await call(`${path}init`, {}, manager)).data
  const colleague = createCompany().staff.rows.find(({ mobile }) => mobile === '13800000004')
  // The colleague is named only in this line of the receipt, as the one to remind.
  const relevancyProof = [{ money: 48.5, fundType: fundType[0], remindStaff: [colleague] }]
  const head = { nature: AccountantCashNature.receive.id, payway: payway[0], cashAccount: cashAccount[0] }
  await call(`${path}add`, { ...head, cashTime: '2026-05-04', relevancyProof }, manager)
  const { list } = (await call('/weixin/videru.main/index', { __action: 'pushList' }, mechanic)).data
  // Looked up by type, because the list holds other messages too.
  const { info } = list.find(({ messageType }: Fields) => messageType.id === PushMessageTypes.user_v5_cash_notice.id)
  // The amount 48.5 is sent in whole units. The message shows it as text with two decimals, while
  // getInfo gives it in hundredths, as 4850.
  expect(info.money).toBe('48.50')
  expect((await call('/v5/weixin.common.wxpush.cash/getInfo', { id: info.id }, mechanic)).data.money).toBe(4850)
})

test('a requisition is announced to its approver, then its decision to its author', async () => {
  const [author, approver] = [await signIn('13800000002'), await signIn()]
  // The newest message comes first, so each check has to follow directly after the call that
  // causes it.
  const latest = async (who: typeof author) =>
    (await call('/weixin/videru.main/index', { __type: 'storage' }, who)).data.pushList.list[0]
  const goodsCodeList = [{ unknown: { info: { name: '老款按钮' } }, number: 2 }]
  // The first staff record is the manager, the same person as the approver signed in above.
  const manager = createCompany().staff.rows[0]
  await call('/v6/weixin.storage.applysheet/add', { goodsCodeList, approval: manager }, author)
  const { messageType, info } = await latest(approver)
  expect([messageType, info.staff.str]).toEqual([PushMessageTypes.user_v6_storage_applysheet_require, '李明'])

  // The id from the approver's message is enough to decide on the requisition.
  await call('/v6/weixin.storage.applysheet/proceed', { __type: 'refuse', id: info.id, content: '库里还有' }, approver)
  expect(await latest(author)).toMatchObject({
    messageType: PushMessageTypes.user_v6_storage_applysheet_result,
    info: { id: info.id, status: { str: '已拒绝' }, approvalStaff: { str: '王建国' } },
  })
})

// Each row gives a person and what they should see. Prices and profit are separate rights: the
// storekeeper may see base prices but not the profit.
test.for([
  { who: 'the manager', mobile: '13800000001', panels: 6, profit: true, prices: true, leave: true },
  { who: 'a mechanic', mobile: '13800000002', panels: 3, profit: false, prices: false, leave: true },
  { who: 'another mechanic', mobile: '13800000004', panels: 3, profit: false, prices: false, leave: false },
  { who: 'the storekeeper', mobile: '13800000005', panels: 2, profit: false, prices: true, leave: false },
])('$who is offered and told what concerns them', async ({ who: _, mobile, ...expected }) => {
  const member = await signIn(mobile)
  const ask = async (fields: object) => (await call('/weixin/videru.main/index', fields, member)).data
  const right = '/special/v6/storage/allowViewBasePrice'
  const rights = await call('/weixin/common/getList', { name: 'permission', target: [right] }, member)
  // The keys match those of the row, so one comparison covers all four and a failure shows them
  // together. For profit and leave it is enough that the text turns up anywhere in the answer.
  expect({
    panels: (await ask({})).entries.length,
    profit: JSON.stringify(await ask({ __type: 'storage' })).includes('storage/profit'),
    prices: rights.data[right],
    leave: JSON.stringify(await ask({ __type: 'oa', __action: 'pushList' })).includes('年假'),
  }).toEqual(expected)
})

test('an area puts its own figures on a panel, but not into its messages', async () => {
  // Two areas answer the same path here, and joinAreas has to merge their results. The operation
  // is called directly, so the staff member is passed in and no sign-in is needed.
  const operate = joinAreas({
    home: home(createCompany()),
    orders: onPanel('videru', () => ({ overview: { planElevators: 77 } })),
  })
  const ask = async (data: object) =>
    (await operate('/weixin/videru.main/index', { data, staff: createCompany().staff.rows[0] } as Call)).fields.data
  // The menus show that the home area's part is still there beside the added figures.
  expect(await ask({ __type: 'videru' })).toMatchObject({ overview: { planElevators: 77 }, menus: expect.any(Array) })
  expect(await ask({ __type: 'videru', __action: 'pushList' })).not.toHaveProperty('overview')
})

test('a form arrives like JSON, its files are kept and served', async () => {
  const headers = await signIn()
  const form = new FormData()
  form.append('name', 'plot')
  // Names in brackets become nested objects, so this arrives as filter.wygroup.id. The id has the
  // short prefix of wygroups and ends in the place of the record.
  form.append('filter[wygroup][id]', 'a50000000000000000000002')
  expect((await call('/weixin/common/getList', form, headers)).data).toMatchObject({
    count: 1,
    list: [{ name: '江畔名苑' }],
  })

  const upload = new FormData()
  upload.append('file[]', new File(['picture'], '头像.png', { type: 'image/png' }))
  const { data: url } = await call('/weixin/staff/uploadHeadimgurl', upload, headers)
  // The stored name keeps the extension of the upload.
  expect(url).toMatch(/^\/upload\/.+\.png$/)
  // Files are fetched by a plain GET without a token.
  const picture = await handle(new Request(`http://server${url}`))
  expect([picture.headers.get('content-type'), await picture.text()]).toEqual(['image/png', 'picture'])
})

// The first row leaves out msg and checks the status alone. The last one has no status, so the
// failure arrives with HTTP 200 and code 0.
test.each<[Fault, object]>([
  [{ status: 400 }, { status: 400 }],
  [
    { status: 403, msg: '没有权限' },
    { status: 403, msg: '没有权限' },
  ],
  [{ code: 0 }, { status: 200, code: 0, msg: '' }],
])('the fault %j is played as often as asked', async (fault, answer) => {
  const path = '/weixin/staff/findClient'
  const headers = await signIn()
  // With times at 2, the first call lowers it to 1 and the second to 0, which removes the fault.
  // The third call therefore gets the real answer.
  forceFault(path, fault, 2)
  expect(await call(path, {}, headers)).toMatchObject(answer)
  expect(await call(path, {}, headers)).toMatchObject(answer)
  expect(await call(path, {}, headers)).toMatchObject({ status: 200, code: 1 })
})

test('sandboxes share neither records nor faults', async () => {
  // The same person signs in to both sandboxes, so any difference between the answers comes from
  // the cookie.
  const here = await signIn('13800000001', { cookie: 'sandbox=a' })
  const there = await signIn('13800000001', { cookie: 'sandbox=b' })
  const upload = new FormData()
  upload.append('file[]', new File(['picture'], 'a.png'))
  await call('/weixin/staff/uploadHeadimgurl', upload, here)
  // The fault is stored under the sandbox name plus the path, so the call from b doesn't find it.
  forceFault('/weixin/staff/findClient', { status: 403 }, 1, 'a')

  expect((await call('/weixin/staff/findClient', {}, there)).status).toBe(200)
  const { data } = await call('/weixin/login/login', { token: there.token, mode: 'token' }, there)
  expect(data.staff.headimgurl).toBe('')
})

test("the money on a role's panel is that of its own lists, and less than the company's", async () => {
  const headers = await signIn()
  const moneyOf = async (role: string) => {
    const { overview } = (await call('/weixin/videru.main/index', { __type: role }, headers)).data
    const totalOf = async (kind: string) =>
      (await call(`/v5/weixin.${role}.${kind}/getList`, { __type: 'receive' }, headers)).data.total
    // The panel and the list are asked separately and must give the same sum, for contracts as
    // well as for bills.
    expect(overview.contract.receive.money).toBe((await totalOf('contract')).totalMoney)
    expect(overview.bill.receive.money).toBe((await totalOf('bill')).billMoney)
    return overview.contract.receive.money
  }
  expect([await moneyOf('saleservice'), await moneyOf('installservice')]).toEqual([60000000, 5600000])
  // The two roles add up to 60000000 + 5600000 = 65600000. The accountant's figure must exceed
  // that, which shows that the roles don't simply get the company's total.
  expect(await moneyOf('accountant')).toBeGreaterThan(65600000)
})

// The cases stand for phones in other time zones: -2 turns the company's midnight into 22:00 of
// the day before, 16 into 16:00 of the same day.
test.each([-2, 8, 16])(
  'a phone whose midnight is %i hours after that of the company finds the same signs',
  async (hours) => {
    const headers = await signIn()
    const signsOn = async (date: number) =>
      (await call('/weixin/videru.office.sign/prepare', { date }, headers)).data.today.log
    const yesterday = timeOf('00:00', 1)
    const signs = await signsOn(yesterday)
    // Makes sure that there is a real sign to compare, since two days without any would also be
    // equal.
    expect(signs[0].time).toBeGreaterThan(0)
    // Times are in seconds, hence 3600 for each hour.
    expect(await signsOn(yesterday + hours * 3600)).toEqual(signs)
  },
)
