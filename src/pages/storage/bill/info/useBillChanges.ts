import { type Ref, reactive } from 'vue'
import type { APIResult, Reference } from '@/api/createAPI'
import {
  del,
  editChargeMan,
  editFile,
  editSellChargeMan,
  getInfoDetails,
  over,
  type StorageBillRecord,
  uploadImage,
} from '@/api/storage/bill'
import type { StorageNote } from '@/api/storage/sheet'
import { writeOnce } from '@/api/writeOnce'
import { changesOver } from '@/api/writeOver'
import { useAdding } from '@/components/media/FileList/fileActions'
import { useDeletion } from '@/mixins/useDeletion'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import type { FollowedRecord } from '@/mixins/useRecord'
import { closePage, usePage } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { nameOf } from '@/utils/formats'
import { mergedList } from '@/utils/helpers/mergedList'
import { chargeManList, sellChargeManList } from '../components/staff'

type StaffChange = Pick<StorageBillRecord, 'chargeMan' | 'sellChargeMan'> & { remark?: string }

interface StaffDialog {
  prop: 'chargeMan' | 'sellChargeMan'
  role: string
  required?: boolean
  pick(): Promise<void>
  write(state: StaffChange): Promise<APIResult<unknown> | undefined>
}

/** The changes of a bill but that of its prices. Each dialog stays until its write has succeeded. */
export function useBillChanges(id: Ref<string>, record: FollowedRecord<StorageBillRecord>) {
  const { reload, look } = record
  const page = usePage()
  const dialogs = usePageDialogs()
  const user = useStaffStore()

  async function askForStaff(state: StaffChange, { prop, role, required, pick, write }: StaffDialog): Promise<void> {
    const { status } = await dialogs.form<StaffChange, unknown>({
      title: `当前${role}：${nameOf(state[prop])}`,
      line: prop,
      state,
      fields: [
        { type: 'link', label: '修改为：', prop, required, placeholder: `请选择${role}`, open: pick },
        {
          type: 'textarea',
          label: '备注：',
          prop: 'remark',
          required: true,
          placeholder: '点此填写说明文字',
          options: { maxlength: -1 },
        },
      ],
      write,
      // Each change stands in the bill's history.
      adds: true,
    })
    if (status.confirm) reload()
  }

  function changeChargeMan({ chargeMan = [] }: StorageBillRecord): Promise<void> {
    const state = reactive<StaffChange>({ chargeMan })
    // A colleague may have named somebody since.
    const write = changesOver({
      find: getInfoDetails,
      request: { id: id.value },
      draftOf: (bill) => bill.chargeMan ?? [],
      start: chargeMan,
      merge: mergedList,
      isRequired: true,
      write: (named) => editChargeMan({ id: id.value, ...state, chargeMan: named }),
    })
    return askForStaff(state, {
      prop: 'chargeMan',
      role: '账单负责人',
      required: true,
      async pick() {
        const picked = await dialogs.pick<Reference[]>(chargeManList, chargeMan)
        if (picked.status.confirm) state.chargeMan = picked.state ?? []
      },
      write: (change) => write(change.chargeMan ?? []),
    })
  }

  function changeSellChargeMan({ sellChargeMan }: StorageBillRecord): Promise<void> {
    const state = reactive<StaffChange>({ sellChargeMan })
    return askForStaff(state, {
      prop: 'sellChargeMan',
      role: '销售负责人',
      async pick() {
        const picked = await dialogs.pick<Reference>(sellChargeManList)
        if (picked.status.confirm) state.sellChargeMan = picked.state ?? undefined
      },
      write: (change) => editSellChargeMan({ id: id.value, ...change }),
    })
  }

  const files = useAdding((parts, config) => editFile({ id: id.value }, parts, config), record)

  async function forceClose(): Promise<void> {
    const { status } = await dialogs.note({
      title: '填写终结原因',
      upload: uploadImage,
      write: writeOnce(
        (reason: StorageNote) => over({ id: id.value, reason }),
        look,
        (bill) => Boolean(bill?.overMsg && user.isOwn(bill.overMsg.staff)),
      ),
    })
    if (status.confirm) reload()
  }

  const remove = useDeletion({ title: '确定要删除吗？' }, () => del({ id: id.value }), {
    look,
    closeOnFailure: true,
    done: () => closePage(page),
  })

  return { changeChargeMan, changeSellChargeMan, files, forceClose, remove }
}
