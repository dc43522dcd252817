/** What can go wrong with a call. A delayed call is answered as usual in the end. */
export type Fault =
  | { status: 400 | 403 | 502; msg?: string }
  | { code: number; msg?: string }
  | { delay: number }
  | 'no answer'
  | 'cut connection'
  /** The work is done, then the connection is cut. */
  | 'answer lost'
  /** The sign-in page of a hotspot answers. */
  | 'web page'

const forced = new Map<string, { fault: Fault; times: number }>()

/** Lets the next calls of a server path go wrong. Each sandbox has its own faults. */
export function forceFault(path: string, fault: Fault, times = 1, sandbox = ''): void {
  forced.set(sandbox + path, { fault, times })
}

/** The same for tests that run in a browser: they send the arguments as a list. */
export async function takeFault(request: Request): Promise<Response> {
  forceFault(...((await request.json()) as Parameters<typeof forceFault>))
  return new Response()
}

/** Plays the fault that waits for this call. Without an answer from here the call goes on. */
export async function playFault(
  path: string,
  sandbox: string,
  work: () => Promise<unknown>,
): Promise<Response | undefined> {
  const waiting = forced.get(sandbox + path)
  if (!waiting) return undefined
  waiting.times -= 1
  if (waiting.times <= 0) forced.delete(sandbox + path)

  const { fault } = waiting
  if (fault === 'no answer') return new Promise(() => {})
  if (fault === 'web page')
    return new Response('<h1>请先登录无线网络</h1>', { headers: { 'content-type': 'text/html' } })
  if (fault === 'answer lost') await work()
  if (typeof fault === 'string') throw new TypeError('Failed to fetch', { cause: 'cut connection' })
  if ('delay' in fault) {
    await new Promise((resolve) => setTimeout(resolve, fault.delay))
    return undefined
  }
  const status = 'status' in fault ? fault.status : 200
  return Response.json({ code: 'code' in fault ? fault.code : 0, msg: fault.msg ?? '', data: null }, { status })
}
