/** Logs an error that was caught so that the app lives on, as the browser logs those that nobody catches. */
export function logError(error: unknown): void {
  if (typeof reportError === 'function') reportError(error)
  else console.error(error)
}

/** Calls a listener, whose fault must reach neither the sender nor the other listeners. */
export function callGuarded<Payload>(listener: (payload: Payload) => void, payload: Payload): void {
  try {
    listener(payload)
  } catch (error) {
    logError(error)
  }
}
