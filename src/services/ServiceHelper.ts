import { effectScope } from 'vue'
import type { ServiceStore } from './serviceStore'

/**
 * Base of the background services. What a service assigns to the members of its `state` reaches the store one turn
 * later, all at once. Changes inside a member's value aren't seen: assign whole values.
 */
export class ServiceHelper<State extends object, Props extends object = object> {
  static readonly prefix = 'service'

  readonly state: State = new Proxy({} as State, {
    set: (state, member, value) => {
      Reflect.set(state, member, value)
      this.commitChanges()
      return true
    },
  })
  props = {} as Props
  $store!: ServiceStore
  attached = false
  autoStart = false

  /** Watches made in here outlive the component in whose setup a service happens to be started. */
  protected readonly scope = effectScope(true)

  private commit!: (state: State) => void
  private pendingCommit?: ReturnType<typeof setTimeout>

  constructor(readonly name: string) {}

  attach(commit: (state: State) => void, store: ServiceStore, props?: Partial<Props>) {
    this.commit = commit
    this.$store = store
    this.props = this.parseProps(props)
    this.attached = true
  }

  parseProps(props?: Partial<Props>): Props {
    return { ...props } as Props
  }

  start(_args?: Partial<Props>) {}

  stop() {}

  private commitChanges() {
    clearTimeout(this.pendingCommit)
    this.pendingCommit = setTimeout(() => this.commit({ ...this.state }))
  }
}
