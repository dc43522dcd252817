/*
 * Answers the file cabinet's requests from one cabinet that is built at start and changed in
 * place. A request's id becomes an item through visible, which checks the viewer lists along the
 * way to it, or through unlocked, which then also asks for the password of the nearest guarding
 * folder. The handlers work on the item that comes back, and freeName keeps names unique within
 * one folder. Folders and files share the same rows and differ only in that a file has a url.
 */
import {
  FilecabinetItemAllowTypes,
  FilecabinetItemTypes,
  FilecabinetProtectMethods,
} from '../../../src/utils/enums/filecabinet'
import { StaffWorkPermissions } from '../../../src/utils/enums/frame'
import type { Company } from '../../company'
import { documentFrame } from '../../documents'
import { type Call, type Operations, Reply, refuse } from '../../operation'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { createCabinet, guardOf, type Item, isVisible, viewersOf, wayTo } from './cabinet'

const path = '/weixin/videru.filecabinet/'

function listed(item: Item) {
  const { id, text, url, inTime, attributeType } = item
  const type = url ? FilecabinetItemTypes.file : FilecabinetItemTypes.folder
  const way = wayTo(item).map((step) => refer({ id: step.id, name: step.text }))
  return { id, text, url, type, upTime: inTime, attributeType, path: way }
}

function described(folder: Item) {
  // The method and allowType tell what is set on this folder itself, while allowItems comes from
  // the nearest folder on the way up that has a list. A public folder inside a restricted one
  // therefore reports public together with the inherited staff.
  const { none, password } = FilecabinetProtectMethods
  return {
    ...listed(folder),
    inTime: folder.inTime,
    client: { staff: folder.creator },
    protect: { method: folder.password ? password.id : none.id },
    allowType: FilecabinetItemAllowTypes[folder.allowItems ? 'restrict' : 'public'],
    allowItems: viewersOf(folder) ?? [],
  }
}

/** A protected folder keeps its password unless a new one comes. */
function settingsOf({ protect, allowType, allowItems }: Fields, oldPassword?: string) {
  const isProtected = protect?.method === FilecabinetProtectMethods.password.id
  const isRestricted = allowType?.id === FilecabinetItemAllowTypes.restrict.id
  // Both keys are present even when undefined, so that Object.assign in editFolder clears a
  // password or a staff list that the form has switched off. Protection with neither a new nor an
  // old password is refused.
  return {
    password: isProtected ? (protect.cipher ?? oldPassword ?? refuse('请设置密码')) : undefined,
    allowItems: isRestricted ? allowItems : undefined,
  }
}

/** The company's files, in folders that may have a password or be for some people only. */
export default function filecabinet(company: Company): Operations {
  const cabinet = createCabinet(company)
  company.managersOnly.push(/^\/weixin\/videru\.filecabinet\/delItem$/)
  for (const member of company.staff.rows.filter(({ isManager }) => isManager)) {
    member.workPermissions = [...member.workPermissions, StaffWorkPermissions.filecabinet_plot_data.id]
  }

  function visible(id: unknown, { staff }: Call): Item {
    const item = cabinet.find(id)
    return isVisible(item, staff) ? item : refuse('无权查看此文件夹', 403)
  }

  function unlocked(id: unknown, call: Call): Item {
    const item = visible(id, call)
    // An item with its own password is its own guard, so the way starts at the item and not at its
    // parent. With code -1 the caller is asked for the password; the complaint about a wrong one
    // appears only if a value was sent and it was not marked as inherited.
    const guard = guardOf(item)
    const { value, inherit } = call.data.protectCipher ?? {}
    if (!guard || guard.password === value) return item
    throw new Reply({ code: -1, msg: value && !inherit ? '密码错误，请重新输入' : `请输入“${guard.text}”的密码` })
  }

  /** Nothing stands for the top level. */
  const folderOf = (call: Call) => (Number(call.data.fid) === 0 ? undefined : unlocked(call.data.fid, call))

  function freeName(text: string, parent?: Item, own?: Item): string {
    if (!text) refuse('请输入名称')
    // Only siblings count, compared by the identity of their parent, and undefined stands for the
    // top level. An item passed as own may keep its name.
    const isTaken = cabinet.rows.some((item) => item !== own && item.parent === parent && item.text === text)
    return isTaken ? refuse('名称已存在') : text
  }

  /** A search reaches into the folders below, but not behind another password. */
  function isFound(item: Item, folder: Item | undefined, keywords: string): boolean {
    const isBelow = !folder || wayTo(item.parent).includes(folder)
    // The guards of the parents are compared, not that of the item. A locked folder can thus be
    // found by its name, while what lies in it stays out until the search starts inside it.
    return isBelow && guardOf(item.parent) === guardOf(folder) && item.text.includes(keywords)
  }

  return {
    [`${path}getList`]: (call) => {
      const folder = folderOf(call)
      const { keywords } = call.data
      // Without keywords only direct children are listed. The filters give a new array, so sorting
      // leaves the cabinet's rows in their order; folders (0) come before files (1).
      const items = cabinet.rows
        .filter((item) => (keywords ? isFound(item, folder, keywords) : item.parent === folder))
        .filter((item) => isVisible(item, call.staff))
        .sort((a, b) => Number(Boolean(a.url)) - Number(Boolean(b.url)))
      return { info: folder && listed(folder), list: items.map(listed) }
    },
    [`${path}getFolderInfo`]: (call) => described(unlocked(call.data.id, call)),
    [`${path}createFolder`]: (call) => {
      const parent = folderOf(call)
      cabinet.put(parent, call.staff, { text: freeName(call.data.text, parent), ...settingsOf(call.data) })
    },
    [`${path}editFolder`]: (call) => {
      const folder = unlocked(call.data.id, call)
      const text = freeName(call.data.text, folder.parent, folder)
      Object.assign(folder, { text }, settingsOf(call.data, folder.password))
    },
    [`${path}renameItem`]: (call) => {
      const item = unlocked(call.data.id, call)
      item.text = freeName(call.data.text, item.parent, item)
    },
    [`${path}delItem`]: (call) => {
      const item = unlocked(call.data.id, call)
      // The way to an item ends with the item itself, so this takes the item along with all below
      // it. The filter is finished before the first removal.
      for (const { id } of cabinet.rows.filter((other) => wayTo(other).includes(item))) cabinet.remove(id)
    },
    [`${path}uploadImage`]: (call) => {
      const folder = visible(call.data.fid, call)
      for (const file of call.files) cabinet.put(folder, call.staff, { text: file.name, url: store(file).url })
    },
    [`${path}previewFrame`]: (call) => {
      unlocked(call.data.id, call)
      return documentFrame(call.data)
    },
  }
}
