/** The calls to the phone that others can watch. */
export type PhoneCall = 'getPosition' | 'pickImages' | 'pickVideo' | 'scan' | 'createRecorder'

interface CallHooks {
  before?(): void
  /** Runs only after a real success, not when the user cancels or refuses. */
  success?(): void
}

const watchers: { call: PhoneCall; hooks: CallHooks }[] = []

export function intercept(call: PhoneCall, hooks: CallHooks): void {
  watchers.push({ call, hooks })
}

/** Starts the call in this very turn: choosers and pickers open only within the user's tap. */
export async function invoke<Args, Answer>(
  call: PhoneCall,
  args: Args,
  run: (args: Args) => Promise<Answer>,
): Promise<Answer> {
  const hooks = watchers.filter((watcher) => watcher.call === call).map((watcher) => watcher.hooks)
  for (const { before } of hooks) before?.()
  const answer = await run(args)
  for (const { success } of hooks) success?.()
  return answer
}
