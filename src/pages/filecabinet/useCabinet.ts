import { computed, ref, shallowRef } from 'vue'
import { succeeded } from '@/api/createAPI'
import { getList } from '@/api/filecabinet'
import { useSearch } from '@/components/list/ListView/useSearch'
import { onBackPress } from '@/platform/shell'
import { useStaffStore } from '@/stores/staff'
import { StaffWorkPermissions } from '@/utils/enums/frame'
import { FileSelectCompatible } from '@/utils/helpers/file'
import {
  type FolderStack,
  type FolderStackEntry,
  foldersOf,
  place,
  placeSearch,
  replaceFrom,
  topLevel,
} from './folderStack'
import { buttonsOf, type Row, rowOf } from './items'
import { inherited, usePasswordExchange } from './usePasswordExchange'

type Placing = (stack: FolderStack, loaded: FolderStackEntry) => FolderStack

/** The folder or search that is shown, the way down to it, and the ways to another. */
export function useCabinet() {
  const exchange = usePasswordExchange()
  const workPermissions = useStaffStore().info?.workPermissions ?? []
  const mayKeepPlotData = workPermissions.includes(StaffWorkPermissions.filecabinet_plot_data.id)

  const history = shallowRef<FolderStack>([])
  const folders = computed(() => foldersOf(history.value))
  const top = computed(() => history.value.at(-1) ?? topLevel)
  const folder = computed(() => folders.value.at(-1) ?? topLevel)
  const rows = shallowRef<readonly Row[]>([])
  const requesting = ref(false)
  /** The folder above could not be loaded. The back key must not keep the user here. */
  let isStuck = false

  const search = useSearch({ field: 'keywords', placeholder: '请输入关键词', by: 'typing' }, searchFolder)

  /** One at a time: what is asked for meanwhile is dropped. A failure changes nothing. */
  async function load(entry: FolderStackEntry, put: Placing): Promise<'done' | 'failed' | 'dropped'> {
    if (requesting.value) return 'dropped'
    const { fid, keywords } = entry
    requesting.value = true
    const { result, protectCipher } = await exchange(getList, { fid, keywords, protectCipher: entry.protectCipher })
    requesting.value = false
    // The user has typed on, and that search may have been dropped.
    if (keywords !== undefined && keywords !== search.text) search.type(search.text)
    if (!succeeded(result)) return 'failed'

    if (keywords === undefined) {
      search.settle()
      search.text = ''
    }
    const { info, list = [] } = result.response.data ?? {}
    const abilities = { mayKeepPlotData, canChooseFiles: FileSelectCompatible }
    const buttons = keywords ? undefined : buttonsOf(fid, info, abilities)
    history.value = put(history.value, { ...entry, protectCipher, buttons })
    rows.value = list.map(rowOf)
    isStuck = false
    return 'done'
  }

  function searchFolder(): void {
    search.settle()
    if (history.value.length > 0) void load({ ...folder.value, keywords: search.text }, placeSearch)
  }

  function enter({ id, text }: Row): void {
    void load({ fid: id, name: text, protectCipher: inherited(folder.value.protectCipher) }, place)
  }

  /** Loads an entry of the stack again, and leaves those above it. */
  const returnTo = (index: number) =>
    load(history.value[index] ?? topLevel, (stack, loaded) => replaceFrom(stack, index, loaded))

  function refresh(): void {
    void returnTo(Math.max(history.value.length - 1, 0))
  }

  async function stepUp(): Promise<void> {
    if ((await returnTo(history.value.length - 2)) === 'failed') isStuck = true
  }

  onBackPress((from) => {
    if (from !== 'backbutton' || history.value.length <= 1 || isStuck) return false
    void stepUp()
    return true
  })

  refresh()
  return { search, folders, folder, top, rows, requesting, mayKeepPlotData, enter, returnTo, refresh }
}
