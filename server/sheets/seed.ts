/*
 * Fills a new office with example sheets by calling its own `submit`, `decide` and `cancel`, so
 * they pass the same checks and conversions as those from the app. The times are moved into the
 * past afterwards, and states that the office doesn't set itself are assigned directly. The order
 * of the calls matters, because `pushedSheet` picks a sheet by its place among the rows of its
 * kind.
 */
import { multiply, toYuan } from '../../src/utils/amounts'
import { StorageOffersheetStatus } from '../../src/utils/enums/storage/offersheet'
import { dayOf, timeOf } from '../clock'
import type { Company } from '../company'
import type { Staff } from '../people'
import { refer } from '../reference'
import type { Fields } from '../request'
import { catalogueOf } from '../stock/catalogue'
import { pictureOf } from '../stock/pictures'
import { copyTo, personOf } from './flows'
import type { SheetOffice } from './office'
import { printQuotation, templates } from './printing'
import type { Sheet } from './records'

const note = (content: string) => ({ content, imageList: [] })

/** Of each kind: one that waits for the manager, one that is approved (the stock's documents serve it in part), and others that went otherwise. */
export function seedSheets(company: Company, office: SheetOffice): void {
  // The people are taken by their place in the staff list, so at least five must exist and their
  // order decides who plays which part.
  const [wang, li, chen, zhao, sun] = company.staff.rows as [Staff, Staff, Staff, Staff, Staff]
  const { named } = catalogueOf(company)
  const plot = company.plots.rows[0]!
  const project = { ...refer(plot), source: 'plot', wygroup: plot.wygroup }

  // `number` is in units and `price` in yuan, as a request has them; 7.5 is stored as 75 tenths.
  const line = (name: string, number: number, more?: Fields) => ({ goodsCode: named(name), number, ...more })

  function submit(kind: Sheet['kind'], staff: Staff, daysAgo: number, request: Fields): Sheet {
    // `request` is spread last, so it can name another approver than Wang. The sheets that Wang
    // submits himself all name Sun.
    const sheet = office.submit(kind, staff, { approval: wang, ...request })
    // The office stamps a sheet with the present time, so the earlier one has to be set after it
    // was added. `decide` below counts its two hours from this value.
    return Object.assign(sheet, { inTime: timeOf('09:40', daysAgo) })
  }

  /** Two hours after it was submitted */
  const decide = (sheet: Sheet, by: Staff, result: 'agreed' | 'refused', content: string) =>
    office.decide(sheet, by, result, note(content), sheet.inTime + 7200)

  // It works only for sheets that ask Wang; for others the office refuses his decision.
  function approve(sheet: Sheet): Sheet {
    decide(sheet, wang, 'agreed', '同意，注意现场安全')
    return sheet
  }

  const unknown = { info: { name: '轿顶检修盒开关', specification: '老款，黄色旋钮', imageList: [pictureOf('开关')] } }
  submit('applysheet', li, 1, {
    remark: note('3幢1单元门机异响，本周更换'),
    goodsCodeList: [
      line('门机同步带', 7.5, { relevancy: { orderList: [], projectList: [project] }, remark: note('要整根的') }),
      line('门挂轮', 4),
      { unknown, number: 1 },
    ],
  })
  const issued = submit('applysheet', li, 4, {
    remark: note('季度保养备件'),
    goodsCodeList: [line('靴衬', 8), line('导轨油', 5.5)],
  })
  copyTo(approve(issued).send, [personOf(sun)])
  approve(submit('applysheet', zhao, 2, { remark: note('光幕误动作'), goodsCodeList: [line('光幕', 1)] }))
  const spare = submit('applysheet', wang, 9, { goodsCodeList: [line('楼层按钮', 12)], approval: sun })
  decide(spare, sun, 'refused', '上月刚领过一批')
  approve(submit('applysheet', chen, 10, { remark: note('随车备件'), goodsCodeList: [line('门滑块', 6)] }))

  submit('procurementsheet', li, 1, {
    project,
    remark: note('库里不够，需要补货'),
    goodsCodeList: [line('运行接触器', 6, { price: 86.5 }), line('熔断器', 20)],
  })
  const bought = submit('procurementsheet', sun, 6, {
    remark: note('常用件补库'),
    goodsCodeList: [line('油杯', 30, { price: 6.8 }), line('门滑块', 100, { price: 2.65 })],
  })
  approve(bought)
  const twice = submit('procurementsheet', wang, 8, { goodsCodeList: [line('应急电源', 2)], approval: sun })
  // `cancel` looks for movements that serve the sheet and so needs `stockOf` while the sheets are
  // still being seeded. Building the stock must therefore not ask for the sheets.
  office.cancel(twice, wang, note('重复提交'))

  // The totals are sent in yuan, as the app does: a guide price of 4500 fen becomes 45 yuan, and 4
  // units make 180 yuan, which the office stores as 18000 fen.
  function quote(staff: Staff, daysAgo: number, goods: Record<string, number>, approval = wang): Sheet {
    // A negative `ago` lies in the future. A quotation of 12 days ago gets -18 as its receiving
    // day, 30 days after its date.
    const dayText = (ago: number) => dayOf(timeOf('00:00', ago))
    const goodsCodeList = Object.entries(goods).map(([name, number]) =>
      line(name, number, {
        name,
        totalSellPrice: multiply(toYuan(named(name).sellGuidePrice), number),
        totalInstallPrice: multiply(toYuan(named(name).installGuidePrice), number),
      }),
    )
    const elevator = company.elevators.rows.find((one) => one.plot.id === plot.id)!
    return submit('offersheet', staff, daysAgo, {
      template: refer(templates[0]!),
      project,
      elevator: [{ id: elevator.id, str: elevator.info.position }],
      date: dayText(daysAgo),
      receiveTime: dayText(daysAgo - 30),
      extraContent: '含税含安装，质保一年',
      relevancy: { orderList: [] },
      goodsCodeList,
      approval,
    })
  }
  quote(li, 1, { 曳引钢丝绳: 120.5, 绳头组合: 8, 钢丝绳截绳: 1 })
  const delivered = printQuotation(approve(quote(chen, 12, { 层门门锁: 4, 门挂轮: 8 })))
  const clientProcessInfo = { signUrl: pictureOf('签字').url, time: timeOf('15:30', 10) }
  // The client's answer is no decision of the office, so status and signature are written straight
  // onto the stored sheet. The signing, 10 days ago, has to come after the submission 12 days ago.
  Object.assign(delivered, { status: StorageOffersheetStatus.customerAgreed, clientProcessInfo })
  decide(quote(wang, 20, { 光幕: 2 }, sun), sun, 'refused', '安装费偏低')
  quote(li, 3, { 永磁同步曳引机: 1 })
  printQuotation(approve(quote(li, 5, { 限速器校验: 2 })))
}
