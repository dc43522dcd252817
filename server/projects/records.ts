/*
 * Holds what is recorded about projects beside the ledger, and works out how far an installation
 * has come. Rows point to their project by `projectId`, while tracks are kept in a map by the
 * project's id and made when first asked for. Progress is not stored: `progressOf` derives it from
 * the times in an item's own stages and from `overMsg`.
 */
import type { InstallStage, ItemElevator } from '../../src/api/installService/project'
import type { OtherInfoRow, VisitRecord } from '../../src/api/saleService/records'
import { now } from '../clock'
import { Collection } from '../collection'
import type { Project, StaffContact } from '../ledger/records'
import type { Staff } from '../people'
import { type Reference, refer } from '../reference'
import { Track } from './track'

export const salesPrefix = '/v5/weixin.saleservice.'
export const installPrefix = '/v5/weixin.installservice.'

export interface Item {
  id: string
  projectId: string
  title: string
  /**
   * Without a template an item has no stages, and `progressOf` answers no start and 0 days.
   */
  template?: Reference & { stage: InstallStage[] }
  chargeMan: StaffContact[]
  elevatorBox: ItemElevator[]
  overMsg?: { time: number; staff: Reference; remark: string }
}

/** One that has been sold, and is not in the register of maintenance yet */
export interface SoldElevator {
  id: string
  projectId: string
  number: string
  model: string
  brand: string
  type: string
  layers: string
  load: string
  speed: string
  __status: string
}

/** What sales and installation keep about the projects of the ledger. */
export class ProjectWork {
  readonly levels = new Collection<{ id: string; title: string }>('projectLevels')
  readonly reasons = new Collection<{ id: string; title: string }>('cancelReasons')
  readonly visits = new Collection<VisitRecord>('visits')
  readonly items = new Collection<Item>('installItems')
  readonly elevators = new Collection<SoldElevator>('soldElevators')
  readonly log = new Collection<OtherInfoRow & { projectId: string }>('projectLog')
  private readonly tracks = new Map<string, Track>()

  /**
   * Even a mere look registers an empty track, so that later calls change the same one.
   */
  trackOf({ id }: Project): Track {
    const track = this.tracks.get(id) ?? new Track()
    this.tracks.set(id, track)
    return track
  }

  itemsOf({ id }: Project): Item[] {
    return this.items.rows.filter(({ projectId }) => projectId === id)
  }

  /**
   * Looks through the items of all projects and answers the first that lists the elevator, or
   * undefined if none does.
   */
  itemWith(elevator: SoldElevator): Item | undefined {
    return this.items.rows.find(({ elevatorBox }) => elevatorBox.some(({ id }) => id === elevator.id))
  }

  /**
   * The change is a list in fixed order: title, old value, new value.
   */
  note({ id }: Project, by: Staff, [title, oldStr, newStr]: string[], inTime = now()): void {
    const origin = { remoteip: '127.0.0.1:52114', ipInfo: '浙江省杭州市' }
    this.log.add({ projectId: id, inUser: refer(by), inTime, content: { title, oldStr, newStr }, ...origin })
  }
}

/** How far an item has come, by the stages that have begun. */
export function progressOf({ template, overMsg }: Item) {
  // Both a missing and a zero time count as not begun.
  const begun = template?.stage.filter(({ time }) => time) ?? []
  // Latest by its place in the template, even if an earlier stage has a later time. The start, in
  // contrast, is the smallest time.
  const latest = begun.at(-1)
  // The check of `latest` keeps `Math.min` from answering Infinity for an empty list.
  const startDay = latest && Math.min(...begun.map(({ time }) => time!))
  return {
    startDay,
    isOver: Boolean(overMsg),
    diffDay: startDay ? Math.ceil(((overMsg?.time ?? now()) - startDay) / 86400) : 0,
    lastProgress: latest && { id: latest.id, str: latest.title },
    lastProgressTime: latest?.time,
  }
}
