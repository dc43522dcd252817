/*
 * Keeps one project's way through a sales template: the current stage, the ticked options and
 * files of each stage, and a log with the newest entry first. A template has to be chosen with
 * `use` before anything else can change, because the other changes look up their stage in it and
 * are refused without one.
 */
import type { ProjectTrack, TrackLogEntry, TrackStageResult } from '../../src/api/saleService/records'
import { dayOf, now, timeOn } from '../clock'
import { refuse } from '../operation'
import type { Staff } from '../people'
import { type Reference, refer } from '../reference'
import { trackTemplates } from './templates'

/** Where a project stands in its track template */
export class Track {
  private template?: (typeof trackTemplates)[number]
  /**
   * By stage id, filled when a stage is first ticked or given files.
   */
  private result: Record<string, Required<TrackStageResult>> = {}
  private log: TrackLogEntry[] = []
  lastTrack?: Reference

  show(): ProjectTrack {
    // Result and log are handed out as they are, not as copies. Before `use` there is no template
    // in the answer.
    const { template, result, lastTrack, log } = this
    return { trackTemplate: template && { ...template, result }, lastTrack, track_log: log }
  }

  /** All that was done under the former template is gone. */
  use(templateId: string, by: Staff, time = now()): void {
    // An unknown template is refused before anything is cleared, so the old state survives.
    this.template = trackTemplates.find(({ id }) => id === templateId) ?? refuse('模板不存在')
    this.result = {}
    this.log = []
    // Without this, `moveTo` would log the end of a stage of the former template.
    this.lastTrack = undefined
    this.moveTo(this.template.stage[0]!.id, by, '', time)
  }

  moveTo(stageId: string, by: Staff, reason: string, inTime = now()): void {
    // The stage is looked up before the log is touched, so a refused move leaves no entry.
    const [from, to] = [this.lastTrack, this.stage(stageId)]
    const entry = { inTime, inDay: timeOn(dayOf(inTime)), wbgroup: { staff: refer(by) }, from, reason }
    // The end goes in before the start, which therefore stands above it. The first stage has no
    // predecessor and logs only a start.
    if (from) this.log.unshift({ ...entry, id: crypto.randomUUID(), local: from, status: 'end' })
    this.log.unshift({ ...entry, id: crypto.randomUUID(), local: to, status: 'start', to })
    this.lastTrack = to
  }

  tick(stageId: string, optionId: string, isTicked: boolean): void {
    const done = this.doneIn(stageId)
    // Removing the option first keeps it from being listed twice. Ticking it again moves it to the
    // end.
    done.options = done.options.filter((id) => id !== optionId).concat(isTicked ? optionId : [])
  }

  filesOf(stageId: string, typeId: string) {
    const { doc } = this.doneIn(stageId)
    // The list itself is returned, so files that a caller pushes to it are kept.
    doc[typeId] ??= []
    return doc[typeId]
  }

  private stage(stageId: string): Reference {
    const { id, title } = this.template?.stage.find((one) => one.id === stageId) ?? refuse('阶段不存在')
    return { id, str: title }
  }

  private doneIn(stageId: string) {
    const { id } = this.stage(stageId)
    this.result[id] ??= { options: [], doc: {} }
    return this.result[id]
  }
}
