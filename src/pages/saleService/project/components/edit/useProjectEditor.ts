import { succeeded } from '@/api/createAPI'
import type { ProjectCalls, ProjectField } from '@/api/saleService/projectCalls'
import type { SalesClientRecord } from '@/api/saleService/records'
import { writeOver } from '@/api/writeOnce'
import { permissionFlags } from '@/mixins/permissionFlags'
import { useRecord } from '@/mixins/useRecord'
import { mergedList } from '@/utils/helpers/mergedList'
import { chargeManList } from '../../../components/choices'
import { withSavedField } from './savedField'

type ListField = 'oldName' | 'business' | 'linkClient' | 'chargeMan_sale' | 'chargeMan_install'

/** What the sections of the edit page share: the project, which changes only by what the server has saved. */
export function useProjectEditor(calls: ProjectCalls, mainId: string) {
  const record = useRecord(calls.getInfo, { id: mainId })

  async function editDataPost(payload: object, field: ProjectField) {
    const result = await calls.edit({ projectId: mainId, __field: field, ...payload })
    if (succeeded(result) && record.data) {
      record.data = withSavedField(record.data, field, result.response.data)
    }
    return result
  }

  return {
    calls,
    record,
    rights: permissionFlags({ levelAddBtn: calls.addLevel.url, addClient: calls.addClient.url }),
    staff: chargeManList(),
    editDataPost,

    /** Writes what the user has made of a list, which a colleague may have changed since it was `shown`. */
    saveList<Item extends { id?: unknown } | string>(field: ListField, shown: readonly Item[] = [], own: Item[]) {
      return writeOver(calls.getInfo, { id: mainId }, (now) => {
        const list = mergedList(shown, own, now[field] as Item[] | undefined)
        return editDataPost({ [field]: list }, field)
      })
    },

    async saveClient(client: SalesClientRecord) {
      const result = await calls.editClient(client)
      if (succeeded(result) && record.data) record.data = { ...record.data, client: result.response.data ?? client }
      return result
    },
  }
}

export type ProjectEditor = ReturnType<typeof useProjectEditor>
