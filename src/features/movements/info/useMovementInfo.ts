import type { APICall } from '@/api/createAPI'
import type { MovementCalls, MovementRecord, VoidRequest } from '@/api/storage/movement'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useRecord } from '@/mixins/useRecord'
import { usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { openPage } from '@/utils/helpers/openPage'
import type { InfoOpening } from './pages'

/** The document of a page, and what can be done with any document. */
export function useMovementInfo<Stored extends MovementRecord>(
  { kind, upload, cancel }: MovementCalls & { cancel: APICall<VoidRequest, unknown> },
  getInfo: APICall<{ id: string }, Stored>,
) {
  const { id = '' } = usePage<InfoOpening>().query
  const dialogs = usePageDialogs()
  const user = useStaffStore()
  const record = useRecord<{ id: string }, Stored>(getInfo, { id }, { onFailure: 'close' })

  async function askToVoid(): Promise<void> {
    const write = record.decision(
      (reason: VoidRequest['reason']) => cancel({ id, reason }),
      ({ cancel: voided }) => Boolean(voided && user.isOwn(voided.staff)),
    )
    await dialogs.note({ title: '填写作废原因', upload, write })
  }

  return { record, askToVoid, openForm: () => openPage(`pages/storage/${kind}/form`, { id }) }
}
