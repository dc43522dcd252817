import { now } from '../clock'
import { Collection } from '../collection'
import { refuse } from '../operation'
import type { Reference } from '../reference'
import type { Fields } from '../request'

export interface TypeRow {
  id: string
  /** The parent's id, "0" at the top */
  fid: string
  level: number
  title: string
  mergeName: string
  /** The way from the top down to this type itself */
  top: Reference[]
  notice?: 'noEdit'
  inTime: number
}

/** How a record keeps its type */
export interface TypeReference extends Reference {
  fid: string
  name: string
  top: Reference[]
}

/** Types that a company keeps as a tree: of contracts, bills, funds … Parents stand before their children. */
export class TypeTree extends Collection<TypeRow> {
  /** A title makes a type of the company's own, an entry of a fixed table one that can't be changed. */
  plant(type: string | Reference, parent?: Reference): TypeReference {
    const above = parent && this.find(parent.id)
    const row = this.add({
      fid: above?.id ?? '0',
      level: above ? above.level + 1 : 0,
      title: typeof type === 'string' ? type : type.str,
      mergeName: '',
      top: [],
      inTime: now(),
    })
    if (typeof type !== 'string') Object.assign(row, { id: type.id, notice: 'noEdit' })
    this.traceWays()
    return this.refer(row.id)
  }

  refer(id: unknown): TypeReference {
    const { fid, title, mergeName, top, ...row } = this.find(id)
    return { id: row.id, fid, name: title, str: mergeName, top }
  }

  /** Answers the calls of the page that keeps a tree: `__type` "add", "edit" or "del". */
  change({ __type, id, fid, title }: Fields): void {
    if (__type !== 'del' && !title) refuse('请输入名称')
    if (__type !== 'add' && this.find(id).notice) refuse('系统分类不能修改')
    if (__type === 'add') this.plant(title, fid && fid !== '0' ? this.refer(fid) : undefined)
    else if (__type === 'edit') this.edit({ id, title })
    else if (this.rows.some((row) => row.fid === id)) refuse('请先删除下级分类')
    else this.remove(id)
    this.traceWays()
  }

  private traceWays(): void {
    for (const row of this.rows) {
      row.top = [...(row.level ? this.find(row.fid).top : []), { id: row.id, str: row.title }]
      row.mergeName = row.top.map(({ str }) => str).join(' > ')
    }
  }
}
