import { succeeded } from '@/api/createAPI'
import type { ProjectCalls, ProjectField } from '@/api/saleService/projectCalls'
import type { SalesClientRecord } from '@/api/saleService/records'
import { permissionFlags } from '@/mixins/permissionFlags'
import { useRecord } from '@/mixins/useRecord'
import { chargeManList } from '../../../components/choices'
import { withSavedField } from './savedField'

/** What the sections of the edit page share: the project, which changes only by what the server has saved. */
export function useProjectEditor(calls: ProjectCalls, mainId: string) {
  const record = useRecord(calls.getInfo, { id: mainId })
  return {
    calls,
    record,
    rights: permissionFlags({ levelAddBtn: calls.addLevel.url, addClient: calls.addClient.url }),
    staff: chargeManList(),

    async editDataPost(payload: object, field: ProjectField) {
      const result = await calls.edit({ projectId: mainId, __field: field, ...payload })
      if (succeeded(result) && record.data) {
        record.data = withSavedField(record.data, field, result.response.data)
      }
      return result
    },

    async saveClient(client: SalesClientRecord) {
      const result = await calls.editClient(client)
      if (succeeded(result) && record.data) record.data = { ...record.data, client: result.response.data ?? client }
      return result
    },
  }
}

export type ProjectEditor = ReturnType<typeof useProjectEditor>
