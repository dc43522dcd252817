/*
 * Changes the stage track of a sales project: its ticks, its current stage, its template and the
 * documents of a stage. A request leads from the project's id to its track and, for documents, on
 * to the file list of one stage, which is changed in place. Changes to the track itself answer
 * with the track as it then stands.
 */
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { type Call, type Operation, type Operations, refuse, variants } from '../../operation'
import { projectWorkOf } from '../../projects'
import { salesPrefix } from '../../projects/records'
import { trackTemplates } from '../../projects/templates'
import type { Track } from '../../projects/track'
import type { Fields } from '../../request'
import { store } from '../../uploads'

/** The stages of a sales project, with their ticks and documents. */
export default function track(company: Company): Operations {
  const trackOf = ({ projectId }: Fields) => projectWorkOf(company).trackOf(ledgerOf(company).projects.find(projectId))
  const filesOf = (data: Fields) => trackOf(data).filesOf(data.stageId, data.docTypeId)
  const fileOf = (data: Fields) => filesOf(data).find(({ id }) => id === data.id) ?? refuse('文件不存在')

  /** Answers where the project stands after the change. */
  const changing =
    (change: (track: Track, call: Call) => void): Operation =>
    (call) => {
      change(trackOf(call.data), call)
      // Looked up again after the change, so the answer never rests on a track object from before
      // it.
      return trackOf(call.data).show()
    }

  return {
    ...variants(`${salesPrefix}project/trackTemplate`, {
      check: changing((track, { data }) => track.tick(data.stageId, data.optionId, data.checked === 1)),
      changeStage: changing((track, { data, staff }) => track.moveTo(data.stageId, staff, data.reason ?? '')),
      change: changing((track, { data, staff }) => track.use(data.templateId, staff)),
      docUpload({ data, files }) {
        const stored = files.map(store)
        // The track gets copies, so a later rename by `docEdit` doesn't reach the objects that
        // `store` returned.
        filesOf(data).push(...stored.map((file) => ({ ...file })))
        return stored
      },
      docEdit: ({ data }) => void Object.assign(fileOf(data), { name: data.name }),
      // `fileOf` refuses an unknown id before the splice. Without that, indexOf would give -1 and
      // splice would remove the last file.
      docDel: ({ data }) => void filesOf(data).splice(filesOf(data).indexOf(fileOf(data)), 1),
    }),
    [`${salesPrefix}project/preview`]: ({ data }) =>
      trackTemplates.find(({ id }) => id === data.id) ?? refuse('模板不存在'),
  }
}
