/**
 * Posts JSON with the stored token, if any, and answers the parsed reply.
 */
export async function call(path, data = {}) {
  const headers = { 'Content-Type': 'application/json', Token: localStorage.token ?? '' }
  return (await fetch(path, { method: 'POST', headers, body: JSON.stringify(data) })).json()
}
