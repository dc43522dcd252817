import dayjs from 'dayjs'
import type { TitledRow } from '@/api/common'
import type {
  ProjectTrack,
  StoredFile,
  TrackLogEntry,
  TrackStageResult,
  TrackTemplateRecord,
} from '@/api/saleService/records'

export interface LogLine extends TrackLogEntry {
  /** Belongs to the latest run of its stage. */
  valid: boolean
  /** Of a stage that is still running: its first day is 1. */
  diffDay?: number
}

/** A stage of the template with what the project has done in it */
export interface Stage extends TitledRow {
  childrenList: TitledRow[]
  /** Ids of the ticked options */
  result: string[]
  /** None where the stage takes no documents */
  documents: (TitledRow & { files: StoredFile[] })[]
  trackLog: LogLine[]
}

export function stagesOf({ trackTemplate, track_log = [] }: ProjectTrack, now = Date.now()): Stage[] {
  return (trackTemplate?.stage ?? []).map(({ id, title, childrenList = [], doc }) => {
    const done = trackTemplate?.result?.[id]
    const types = Number(doc?.isMust) === 1 ? (doc?.config ?? []) : []
    const ownEntries = track_log.filter(({ local }) => local?.id === id)
    return {
      id,
      title,
      childrenList,
      result: done?.options ?? [],
      documents: types.map((type) => ({ ...type, files: done?.doc?.[type.id] ?? [] })),
      trackLog: markLatestRun(ownEntries, now),
    }
  })
}

/** The latest run is a start, or a start with its end. Entries come newest first. */
function markLatestRun(entries: TrackLogEntry[], now: number): LogLine[] {
  const [latest, before] = entries
  const length = latest?.status === 'end' && before?.status === 'start' ? 2 : 1
  const today = dayjs(now).startOf('day').unix()
  return entries.map((entry, index) => {
    const since = index === 0 && entry.status === 'start' ? entry.inDay : undefined
    return { ...entry, valid: index < length, diffDay: since ? Math.trunc((today - since) / 86400) + 1 : undefined }
  })
}

export function moveText({ from, to }: TrackLogEntry): string {
  if (from && to) return `由 ${from.str} 调整到 ${to.str}`
  if (from) return `${from.str}结束`
  return to ? `${to.str}开始` : ''
}

/** The selection stays as long as the template has that stage. */
export function selectionIn({ trackTemplate, lastTrack }: ProjectTrack, selectedId?: string): string | undefined {
  const ids = trackTemplate?.stage?.map(({ id }) => id) ?? []
  return [selectedId, lastTrack?.id].find((id) => id && ids.includes(id)) ?? ids[0]
}

function withResult(
  track: ProjectTrack,
  stageId: string,
  change: (result: TrackStageResult) => TrackStageResult,
): ProjectTrack {
  if (!track.trackTemplate) return track
  const { result } = track.trackTemplate
  const trackTemplate: TrackTemplateRecord = {
    ...track.trackTemplate,
    result: { ...result, [stageId]: change(result?.[stageId] ?? {}) },
  }
  return { ...track, trackTemplate }
}

export function withTick(track: ProjectTrack, stageId: string, optionId: string, isTicked: boolean): ProjectTrack {
  return withResult(track, stageId, ({ options = [], doc }) => {
    const others = options.filter((id) => id !== optionId)
    return { doc, options: isTicked ? [...others, optionId] : others }
  })
}

/** The answer to a tick may have brought a file before its own upload has answered: each stands once. */
export function withFiles(track: ProjectTrack, stageId: string, typeId: string, files: StoredFile[]): ProjectTrack {
  const distinct = [...new Map(files.map((file) => [file.id, file])).values()]
  return withResult(track, stageId, ({ options, doc }) => ({ options, doc: { ...doc, [typeId]: distinct } }))
}
