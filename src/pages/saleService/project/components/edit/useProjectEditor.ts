import { succeeded } from '@/api/createAPI'
import type { ProjectCalls, ProjectField } from '@/api/saleService/projectCalls'
import type { SalesClientRecord } from '@/api/saleService/records'
import { changesOver } from '@/api/writeOver'
import { permissionFlags } from '@/mixins/permissionFlags'
import { pickUntilWritten } from '@/mixins/pickUntilWritten'
import { useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { mergedList } from '@/utils/helpers/mergedList'
import { chargeManList } from '../../../components/choices'
import { withSavedField } from './savedField'

interface Picked<Item> {
  status: { confirm: boolean }
  state?: Item[] | null
}

type ListField = 'oldName' | 'business' | 'linkClient' | 'chargeMan_sale' | 'chargeMan_install'

/** What the sections of the edit page share: the project, which changes only by what the server has saved. */
export function useProjectEditor(calls: ProjectCalls, mainId: string) {
  const page = usePage()
  const record = useRecord(calls.getInfo, { id: mainId })

  async function editDataPost(payload: object, field: ProjectField) {
    const result = await calls.edit({ projectId: mainId, __field: field, ...payload })
    if (succeeded(result) && record.data) {
      record.data = withSavedField(record.data, field, result.response.data)
    }
    return result
  }

  /** For one dialog: writes what the user makes of a list, which a colleague may have changed since it was `shown`. */
  function listWriter<Item extends { id?: unknown } | string>(field: ListField, shown: Item[] = []) {
    return changesOver({
      find: calls.getInfo,
      request: { id: mainId },
      draftOf: ({ [field]: now = [] }) => now as Item[],
      start: shown,
      merge: mergedList,
      isRequired: field !== 'oldName',
      write: (list) => editDataPost({ [field]: list }, field),
    })
  }

  return {
    calls,
    record,
    rights: permissionFlags({ levelAddBtn: calls.addLevel.url, addClient: calls.addClient.url }),
    staff: chargeManList(),
    editDataPost,

    listWriter,

    /** After a failure the user is asked again, unless the page has gone for good and there is nothing to `pick` in. */
    pickList<Item extends { id?: unknown }>(
      field: ListField,
      shown: Item[] = [],
      missing: string,
      pick: (ticked: Item[]) => Promise<Picked<Item>> | undefined,
    ) {
      return pickUntilWritten<Item>(
        page,
        async (ticked = shown) => {
          const answer = await pick(ticked)
          if (!answer?.status.confirm) return undefined
          if (!answer.state?.length) showToast(missing)
          return answer.state ?? undefined
        },
        listWriter(field, shown),
      )
    },

    async saveClient(client: SalesClientRecord) {
      const result = await calls.editClient(client)
      if (succeeded(result) && record.data) record.data = { ...record.data, client: result.response.data ?? client }
      return result
    },
  }
}

export type ProjectEditor = ReturnType<typeof useProjectEditor>
