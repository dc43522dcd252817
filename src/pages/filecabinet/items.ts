// How the items of a folder are shown, and what may be done with them.
import type { FilecabinetItemRecord, FolderId, Placed } from '@/api/filecabinet'
import { FilecabinetItemTypes, FilecabinetSpecialAttributeTypes } from '@/utils/enums/filecabinet'
import { minute } from '@/utils/formats'
import { fileExtension } from '@/utils/helpers/file'
import type { FolderButtons } from './folderStack'

/** The first three levels of the plots' data are the server's own. */
const fixedLevels = 3

const isPlotData = ({ attributeType }: Placed) => attributeType?.id === FilecabinetSpecialAttributeTypes.plot_data.id
const depthOf = ({ path }: Placed) => path?.length ?? 0

/** Of the plots' data only what lies below the fixed levels can be changed, and only with a right. */
export function isChangeable(item: Placed, hasRight: boolean | undefined): boolean {
  return !isPlotData(item) || (depthOf(item) > fixedLevels && Boolean(hasRight))
}

interface Abilities {
  /** The work permission for the plots' data */
  mayKeepPlotData: boolean
  canChooseFiles: boolean
}

export function buttonsOf(fid: FolderId, folder: Placed | undefined, user: Abilities): FolderButtons {
  const create = !folder || !isPlotData(folder) || (depthOf(folder) >= fixedLevels && user.mayKeepPlotData)
  return { create, upload: create && fid !== 0 && user.canChooseFiles }
}

/** File names stand in the server's addresses as they are. */
function encodedAddress(url = ''): string {
  const parts = url.split('/')
  const name = parts.pop()
  return (name ? [...parts, encodeURIComponent(name)] : parts).join('/')
}

export type Row = ReturnType<typeof rowOf>

export function rowOf(item: FilecabinetItemRecord) {
  const isFolder = item.type?.id === FilecabinetItemTypes.folder.id
  const fileIcon = fileExtension.isImage(fileExtension.getExtension(item.url)) ? 'icon-tupian' : 'icon-wenjian'
  return {
    ...item,
    text: item.text ?? '',
    url: encodedAddress(item.url),
    upTime: minute(item.upTime),
    isFolder,
    icon: isFolder ? 'icon-wenjianjia' : fileIcon,
  }
}

/** What stands before the last dot is renamed. The ending stays, with its dot. */
export function splitName(name: string): { base: string; ending: string } {
  const dot = name.lastIndexOf('.')
  if (dot < 0) return { base: name, ending: '' }
  return { base: name.slice(0, dot), ending: dot === name.length - 1 ? '' : name.slice(dot) }
}
