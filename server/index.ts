import { about } from './areas/about'
import { announce } from './areas/announce'
import { annualTest } from './areas/annualTest'
import { assignment } from './areas/assignment'
import { common } from './areas/common'
import { contact } from './areas/contact'
import { elevator } from './areas/elevator'
import { elevatorHistory } from './areas/elevatorHistory'
import { home } from './areas/home'
import { login, openCalls } from './areas/login'
import { plot } from './areas/plot'
import { reminders } from './areas/reminders'
import { staff as staffArea } from './areas/staff'
import { storage } from './areas/storage'
import { wygroup } from './areas/wygroup'
import { type Company, createCompany, mayUse } from './company'
import { readDocumentService } from './documents'
import { playFault } from './faults'
import privacyPolicy from './files/privacyPolicy.html?raw'
import { drawMapTile } from './mapTiles'
import { type Call, type Operations, Reply, refuse } from './operation'
import { readRequest } from './request'
import { readUpload } from './uploads'

/** Each business area of the server is a module in `areas/` that stands in this list. */
const areas: ((company: Company) => Operations)[] = [
  login,
  staffArea,
  common,
  home,
  contact,
  elevator,
  elevatorHistory,
  plot,
  wygroup,
  assignment,
  storage,
  announce,
  reminders,
  annualTest,
  about,
]

interface Sandbox {
  company: Company
  operations: Operations
}

function createSandbox(): Sandbox {
  const company = createCompany()
  return { company, operations: Object.assign({}, ...areas.map((area) => area(company))) }
}

/** Callers with different sandbox cookies share no records: tests can run side by side. */
const sandboxes = new Map<string, Sandbox>()

/** Answers one call as the company's server would. */
export async function handle(request: Request): Promise<Response> {
  const path = new URL(request.url).pathname
  if (path.startsWith('/upload/')) return readUpload(path)
  if (path.startsWith('/documents/')) return readDocumentService(path)
  if (path.startsWith('/tiles/')) return drawMapTile(path)
  if (path === '/privacyPolicy.html') return new Response(privacyPolicy, { headers: { 'content-type': 'text/html' } })

  const name = /\bsandbox=([\w-]+)/.exec(request.headers.get('cookie') ?? '')?.[1] ?? ''
  const forced = await playFault(path, name)
  if (forced) return forced

  const sandbox = sandboxes.get(name) ?? createSandbox()
  sandboxes.set(name, sandbox)
  const { fields, status } = await answer(sandbox, path, request)
  return Response.json({ code: 1, msg: '操作成功', data: null, ...fields }, { status })
}

async function answer({ company, operations }: Sandbox, path: string, request: Request): Promise<Reply> {
  try {
    const token = request.headers.get('token') ?? ''
    const staff = openCalls.includes(path) ? undefined : company.sessions.member(token)
    if (staff && !mayUse(staff, path)) refuse('权限不足', 403)
    const operation = operations[path] ?? refuse(`没有这个接口：${path}`, 404)
    const result = await operation({ ...(await readRequest(request)), token, staff } as Call)
    return result instanceof Reply ? result : new Reply({ data: result ?? null })
  } catch (error) {
    if (error instanceof Reply) return error
    throw error
  }
}
