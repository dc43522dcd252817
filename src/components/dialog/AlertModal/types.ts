import type { ServerReply } from '@/api/createAPI'
import type { UploadGroup } from '@/mixins/uploadGroup'
import type { Objection, Written } from '@/mixins/useSave'

/** What the content of a dialog edits. Only the page that asks knows its fields. */
// biome-ignore lint/suspicious/noExplicitAny: see above
export type AnyState = Record<string, any>

interface AlertModalStatus {
  confirm: boolean
  cancel: boolean
}

export interface AlertModalResult<State extends object = AnyState, Answer = unknown> {
  /** Exactly one of the two is true. */
  status: AlertModalStatus
  /** The record that the caller gave, with what the user changed in it */
  state: State
  /** What the server answered, once `write` has succeeded */
  response?: ServerReply<Answer>
}

interface Button {
  enabled: boolean
  text: string
}

export interface ButtonConfig {
  confirm: Button
  cancel: Button
}

type StateWatcher<State extends object> = (
  value: AnyState[string],
  oldValue: AnyState[string],
  state: State,
  dialog: AlertDialog,
) => unknown

export interface AlertModalConfig<State extends object = AnyState, Answer = unknown> {
  title?: string
  text?: string
  /** All that is edited, made for this opening: after a failed write the dialog may come back when another was open. */
  state?: State
  buttonConfig?: { [Name in keyof ButtonConfig]?: Partial<Button> }
  /** Called when the field of the state at this path changes while the dialog is shown */
  watchers?: Record<string, StateWatcher<State> | { handler: StateWatcher<State>; deep?: boolean; immediate?: boolean }>
  /** Runs on confirm, once the uploads in the dialog have arrived. An objection shows and keeps the dialog open. */
  check?(state: State): Objection
  /** The same for an objection that the user has to confirm */
  refuse?(state: State): Objection
  /** The question before the write */
  ask?: string
  /** The write makes a new record. After a lost answer the next tap asks: a second try would make a second one. */
  adds?: boolean
  /** Runs after the check, once at a time. The dialog stays as it is until this has succeeded. */
  write?(state: State): Written<Answer> | Promise<Written<Answer>>
  /** For questions that hold nothing typed: a failed write answers with cancel. */
  closeOnFailure?: boolean
  /** Called when a button is pressed. Answering { cancel: true } keeps the dialog open. */
  actionInterceptor?(pressed: AlertModalResult<State>): unknown
  disableCloseOnClickOverlay?: boolean
  layer?: number
  width?: string
  maxHeight?: string
  /**
   * The row that it is about, on a page that asks the same of several and whose `state` doesn't tell them apart. Beside
   * `adds` it means a change that stands in a history.
   */
  line?: unknown
  /** Fields of the caller's own reach the content as `userConfig`. */
  [own: string]: unknown
}

/** The dialog on the screen, as its content receives it */
export interface ShownAlert {
  /** Counts the openings */
  id: number
  userConfig: AnyState
  title: string
  text: string
  state: AnyState
  buttonConfig: ButtonConfig
  disableCloseOnClickOverlay: boolean
  layer?: number
  width?: string
  maxHeight?: string
  /** Presses a button from code. */
  controller: { confirm(): void; cancel(): void }
  /** Set while the interceptor decides or the write runs */
  isPressed: boolean
  /** Once it is drawn */
  uploads?: UploadGroup
}

type Ask = <State extends object = AnyState, Answer = unknown>(
  config:
    | AlertModalConfig<State, Answer>
    | ((status: AlertModalStatus, state: AnyState) => AlertModalConfig<State, Answer>),
) => Promise<AlertModalResult<State, Answer>>

export interface AlertDialog {
  /** A message with one button to confirm it */
  alert: Ask
  /** A question or a small form */
  confirm: Ask
  /** Something to look at, with one button to close it */
  hint: Ask
  close(): void
  /** Runs a function on the state of the shown dialog, on request unnoticed by its watchers. */
  execute<Result>(fn: (state: AnyState, dialog: AlertDialog) => Result, blockWatchers?: boolean): Result
  readonly config: ShownAlert | undefined
}
