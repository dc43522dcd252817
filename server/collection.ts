import { idOf } from './ids'
import { type Page, pageOf } from './list'
import { type Operations, Reply, refuse } from './operation'
import type { Fields } from './request'

interface Row {
  id: string
}

/** Records of one kind with the operations that nearly every business area has. */
export class Collection<R extends Row> {
  readonly rows: R[] = []
  private added = 0

  /** The name of the kind, such as "orders", gives the ids their prefix. */
  constructor(private readonly kind: string) {}

  add(fields: Omit<R, 'id'>): R {
    this.added += 1
    const row = { ...fields, id: idOf(this.kind, this.added) } as R
    this.rows.push(row)
    return row
  }

  find(id: unknown): R {
    return this.rows.find((row) => row.id === id) ?? refuse('记录不存在')
  }

  edit(fields: Fields): R {
    return Object.assign(this.find(fields.id), fields)
  }

  remove(id: unknown): void {
    this.rows.splice(this.rows.indexOf(this.find(id)), 1)
  }

  list(request?: Fields): Page<R> {
    return pageOf(this.rows, request)
  }

  /** The usual calls below a server path such as "/weixin/videru.basic.plot/". */
  operations(path: string): Operations {
    return {
      [`${path}getList`]: ({ data }) => this.list(data),
      [`${path}getInfo`]: ({ data }) => this.find(data.id),
      [`${path}find`]: ({ data }) => this.find(data.id),
      [`${path}add`]: ({ data }) => new Reply({ id: this.add(data as Omit<R, 'id'>).id }),
      [`${path}edit`]: ({ data }) => this.edit(data),
      [`${path}del`]: ({ data }) => this.remove(data.id),
    }
  }
}
