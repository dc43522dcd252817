import { computed, shallowRef } from 'vue'
import { succeeded } from '@/api/createAPI'
import { getList } from '@/api/filecabinet'
import { followWrites } from '@/api/writes'
import { useSearch } from '@/components/list/ListView/useSearch'
import { onBackPress, usePage } from '@/platform/shell'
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

/** Milliseconds after which a listing hangs: the back key then leaves the page, and doesn't wait for folders above. */
const patience = 1000

/** The folder or search that is shown, the way down to it, and the ways to another. */
export function useCabinet() {
  const page = usePage()
  const exchange = usePasswordExchange()
  const workPermissions = useStaffStore().info?.workPermissions ?? []
  const mayKeepPlotData = workPermissions.includes(StaffWorkPermissions.filecabinet_plot_data.id)

  const history = shallowRef<FolderStack>([])
  const folders = computed(() => foldersOf(history.value))
  const top = computed(() => history.value.at(-1) ?? topLevel)
  const folder = computed(() => folders.value.at(-1) ?? topLevel)
  const rows = shallowRef<readonly Row[]>([])
  /** The listing on its way, and the stack as it will be with it */
  const awaited = shallowRef<{ stack: FolderStack; since: number }>()
  const requesting = computed(() => awaited.value !== undefined)
  /** The folder above could not be loaded. The back key must not keep the user here. */
  let isStuck = false

  const search = useSearch({ field: 'keywords', placeholder: '请输入关键词', by: 'typing' }, searchFolder)

  /** One at a time: what is asked for meanwhile is dropped. A failure changes nothing. */
  async function load(
    entry: FolderStackEntry,
    put: Placing,
    stack = history.value,
  ): Promise<'done' | 'failed' | 'dropped'> {
    if (requesting.value) return 'dropped'
    const { fid, keywords } = entry
    const own = { stack: put(stack, entry), since: Date.now() }
    awaited.value = own
    const question = { fid, keywords, protectCipher: entry.protectCipher }
    const { result, protectCipher } = await exchange(getList, question, () => awaited.value === own && !page.isClosed)
    if (awaited.value !== own) return 'dropped'
    awaited.value = undefined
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
    history.value = put(stack, { ...entry, protectCipher, buttons })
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
  const returnTo = (index: number, from = history.value) =>
    load(from[index] ?? topLevel, (stack, loaded) => replaceFrom(stack, index, loaded), from)

  function refresh(): void {
    void returnTo(Math.max(history.value.length - 1, 0))
  }

  async function stepUp(stack: FolderStack): Promise<void> {
    if ((await returnTo(stack.length - 2, stack)) === 'failed') isStuck = true
  }

  // Each press counts from where the one before leads, though that listing is still on its way.
  onBackPress((from) => {
    const { stack, since } = awaited.value ?? { stack: history.value, since: Infinity }
    const isHanging = Date.now() - since > patience
    if (from !== 'backbutton' || stack.length <= 1 || isStuck || isHanging) return false
    awaited.value = undefined
    // What lies below a folder that hasn't come yet is still shown.
    if (stack.length <= history.value.length) void stepUp(stack)
    return true
  })

  /** Takes in what has been added, while the user goes on. Answers whether the server has told. */
  async function follow(): Promise<boolean> {
    const stack = history.value
    if (stack.length === 0) return true
    const noteEnd = noteRequest()
    const { fid, keywords, protectCipher } = top.value
    const result = await getList({ fid, keywords, protectCipher })
    const isAnswered = succeeded(result)
    noteEnd(isAnswered)
    // What the user has opened meanwhile is newer.
    if (isAnswered && history.value === stack) rows.value = (result.response.data?.list ?? []).map(rowOf)
    return isAnswered
  }
  const noteRequest = followWrites(follow)

  refresh()
  return { search, folders, folder, top, rows, requesting, mayKeepPlotData, enter, returnTo, refresh, follow }
}
