/*
 * Fills a company with sample plans: one completed, one canceled, one under way and one not yet
 * started. They go through the same functions as real plans, so the same refusals apply to them.
 * The completed plan is counted exactly as the books say, and its anomaly is written in only
 * afterwards.
 */
import { StorageCheckStoreStatus } from '../../src/utils/enums/storage/checkStore'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { refer } from '../reference'
import { pictureOf } from '../stock/pictures'
import { storesOf } from '../stock/stores'
import { store } from '../uploads'
import { stocktakingOf } from '.'
import { endPlan, markLine, type Plan, planTypes } from './plans'

/**
 * Places 0, 1 and 2 put the boxes at y 10, 40 and 70, so the third ends at 90, inside the height
 * of 100.
 */
const rack = (name: string, place: number) => `
  <rect x="10" y="${10 + place * 30}" width="100" height="20" fill="#cfe0f7"/>
  <text x="60" y="${23 + place * 30}" font-size="9" text-anchor="middle">${name}</text>`
const floorPlan = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 100" width="720" height="600">
  <rect width="120" height="100" fill="#fff"/>${['A区1号货架', 'A区2号货架', 'B区1号货架'].map(rack).join('')}
</svg>`

/** A plan in each state. None of them changes the stock. */
export function seedPlans(company: Company): void {
  const { add, complete } = stocktakingOf(company)
  const { main, branch, placesIn } = storesOf(company)
  const person = (name: string) => refer(company.staff.rows.find((one) => one.name === name)!)
  const [manager, keeper] = [person('王建国'), person('孙丽')]
  // Comes before the plans, because add hands the store's imageList to each plan.
  main.imageList.push({ url: store(new File([floorPlan], 'shelves.svg', { type: 'image/svg+xml' })).url })

  function count(plan: Plan, lines: number): void {
    for (const [place, line] of plan.lines.slice(0, lines).entries()) {
      markLine(plan, line, { number: line.number, staff: keeper, time: plan.inTime + 600 + place * 60 }, true)
    }
  }

  const spotCheck = { store: main, type: planTypes.some, typeNValue: 8, isBlindMode: 1, extraStaff: [keeper] }
  const past = add(manager, spotCheck, timeOf('09:00', 30))
  // Infinity covers all lines, as complete refuses a plan with an uncounted one.
  count(past, Infinity)
  complete(past, manager, undefined, timeOf('10:25', 30))
  past.remark = { content: 'B区货架标签已全部更换', imageList: [pictureOf('货架标签')] }
  // The books had one too many then.
  const lost = past.lines[1]!
  // Must follow complete, which would otherwise book the difference as a loss.
  lost.number += 10
  // Written directly, since markLine would put the finished plan back in progress.
  Object.assign(lost.mark!, { type: { id: 'inconsistent', str: '异常' } })
  lost.process = { staff: manager, remark: { content: '抢修领用，未登记', imageList: [pictureOf('领用单')] } }

  const givenUp = add(keeper, { store: branch }, timeOf('14:00', 12))
  endPlan(givenUp, StorageCheckStoreStatus.canceled, undefined, timeOf('14:10', 12))

  const running = add(manager, { store: main, extraStaff: [keeper] }, timeOf('08:30', 2))
  count(running, 1)
  // The second line; the first was just counted and the rest stay waiting. The plan is left open,
  // so this shortage isn't booked.
  const short = running.lines[1]!
  const counted = { number: short.number - 10, staff: keeper, time: timeOf('08:45', 2) }
  markLine(running, short, counted, false, { content: '少一件，包装已拆', imageList: [pictureOf('空包装')] })

  // Goods must lie in the branch's first place, or add would refuse the plan.
  const shelves = { type: planTypes.shelves, typeStoreShelf: [placesIn(branch.id)[0]!.id] }
  add(manager, { store: branch, ...shelves, isBlindMode: 1 }, timeOf('16:00', 1))
}
