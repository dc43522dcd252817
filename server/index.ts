import { openCalls } from './areas/login'
import { type Company, createCompany } from './company'
import { readDocumentService } from './documents'
import { playFault, takeFault } from './faults'
import privacyPolicy from './files/privacyPolicy.html?raw'
import { drawMapTile } from './mapTiles'
import { type Call, type Operations, Reply, refuse } from './operation'
import { readRequest } from './request'
import { joinAreas } from './routes'
import { readUpload } from './uploads'

type Area = (company: Company) => Operations

/** A business area is the default export of a module in `areas/` or a folder below it. */
const modules = import.meta.glob<{ default?: Area }>(['./areas/**/*.ts', '!**/*.test.ts'], { eager: true })

function createSandbox() {
  const company = createCompany()
  const areas = Object.entries(modules).map(([file, area]) => [file, area.default?.(company) ?? {}])
  return { company, operate: joinAreas(Object.fromEntries(areas)) }
}
type Sandbox = ReturnType<typeof createSandbox>

/** Callers with different sandbox cookies share no records: tests can run side by side. */
const sandboxes = new Map<string, Sandbox>()
const mostSandboxes = 30

/** Each holds a whole company, so the one that has been unused for longest makes room. */
function sandboxOf(name: string): Sandbox {
  const sandbox = sandboxes.get(name) ?? createSandbox()
  sandboxes.delete(name)
  sandboxes.set(name, sandbox)
  if (sandboxes.size > mostSandboxes) sandboxes.delete([...sandboxes.keys()][0]!)
  return sandbox
}

/** Answers one call as the company's server would. */
export async function handle(request: Request): Promise<Response> {
  const path = new URL(request.url).pathname
  if (path === '/stand-in/fault') return takeFault(request)
  if (path.startsWith('/upload/')) return readUpload(path)
  if (path.startsWith('/documents/')) return readDocumentService(path)
  if (path.startsWith('/tiles/')) return drawMapTile(path)
  if (path === '/privacyPolicy.html') return new Response(privacyPolicy, { headers: { 'content-type': 'text/html' } })

  const name = /\bsandbox=([\w-]+)/.exec(request.headers.get('cookie') ?? '')?.[1] ?? ''
  const sandbox = sandboxOf(name)
  const work = () => answer(sandbox, path, request)
  const forced = await playFault(path, name, work)
  if (forced) return forced

  const { fields, status } = await work()
  return Response.json({ code: 1, msg: '操作成功', data: null, ...fields }, { status })
}

async function answer({ company, operate }: Sandbox, path: string, request: Request): Promise<Reply> {
  try {
    const token = request.headers.get('token') ?? ''
    const staff = openCalls.includes(path) ? undefined : company.sessions.member(token)
    if (staff && !company.mayUse(staff, path)) refuse('权限不足', 403)
    const { data, files } = await readRequest(request)
    return await operate(path, { data: data ?? {}, files, token, staff } as Call)
  } catch (error) {
    if (error instanceof Reply) return error
    throw error
  }
}
