import type { Collection } from './collection'
import { refuse } from './operation'
import type { Staff } from './people'

/** A token tells whose it is, so that a restart of this server signs nobody out. */
export class Sessions {
  private readonly ended = new Set<string>()

  constructor(private readonly staff: Collection<Staff>) {}

  start(member: Staff): string {
    return `${member.id}.${crypto.randomUUID()}`
  }

  end(token: string): void {
    this.ended.add(token)
  }

  member(token: string): Staff {
    const member = this.staff.rows.find(({ id }) => token.startsWith(`${id}.`))
    return member && !this.ended.has(token) ? member : refuse('登录已过期，请重新登录', 400)
  }
}
