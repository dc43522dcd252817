import { shallowReactive } from 'vue'
import { getTeamsInfo, type TeamsInfoNode } from '@/api/common'
import { dataOf } from '@/api/createAPI'
import { type FilecabinetFolderRecord, getFolderInfo, type ProtectCipher } from '@/api/filecabinet'
import { pagingAnswer } from '@/components/list/PagingList/pagingAnswer'
import { wholeCompany } from '@/features/staff/staffLists'
import { closePage, usePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { usePasswordExchange } from './usePasswordExchange'

interface Folder {
  /** The opener's, then the one that has opened the folder */
  protectCipher: ProtectCipher
  info?: FilecabinetFolderRecord
  /** Missing when the departments could not be loaded */
  teamsInfo?: readonly TeamsInfoNode[]
  isLoaded: boolean
  /** Closes the page when the folder can't be had. */
  load(protectCipher: ProtectCipher): Promise<void>
}

/** A folder and the company's people, for its detail and its form. The top level has no id, and no record. */
export function useFolder(id: string | undefined): Folder {
  const page = usePage()
  const exchange = usePasswordExchange()

  async function askFolder(folderId: string): Promise<FilecabinetFolderRecord | undefined> {
    const { result, protectCipher } = await exchange(getFolderInfo, {
      id: folderId,
      protectCipher: folder.protectCipher,
    })
    const info = dataOf(result)
    if (info) folder.protectCipher = protectCipher
    else if (result.status.success) showToast('加载失败')
    return info
  }

  const folder: Folder = shallowReactive({
    protectCipher: { value: '' },
    isLoaded: false,
    async load(protectCipher) {
      folder.protectCipher = { ...protectCipher }
      const hasRecord = id !== undefined
      const [info, teams] = await Promise.all([hasRecord ? askFolder(id) : undefined, getTeamsInfo(wholeCompany)])
      if (hasRecord && !info) return closePage(page)
      folder.info = info
      folder.teamsInfo = pagingAnswer(teams)?.rows ?? folder.teamsInfo
      folder.isLoaded = true
    },
  })
  return folder
}
