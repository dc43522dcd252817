import { type Call, type Operation, type Operations, Reply, refuse } from './operation'

interface Route {
  /** The file of the area that answers */
  area: string
  /** The field of the request that must have this value, where only some calls of the path are meant */
  field?: string
  value?: string
  /** It only adds fields to the answer of another. */
  adds: boolean
  operate: Operation
}

/** Joins the operations of all areas, given by their files, into one function that answers a call. */
export function joinAreas(areas: Record<string, Operations>) {
  const routes = new Map<string, Route[]>()
  const owners = new Map<string, string>()
  for (const [area, operations] of Object.entries(areas)) {
    for (const [key, operate] of Object.entries(operations)) {
      const adds = key.startsWith('+')
      if (!adds && owners.has(key)) throw new Error(`${owners.get(key)} and ${area} both answer ${key}`)
      owners.set(key, area)
      const [path = '', field, value] = key.slice(adds ? 1 : 0).split(/[?=]/)
      routes.set(path, [...(routes.get(path) ?? []), { area, field, value, adds, operate }])
    }
  }

  return async (path: string, call: Call): Promise<Reply> => {
    const fitting = (routes.get(path) ?? []).filter(({ field, value }) => !field || String(call.data[field]) === value)
    const answering = fitting.filter(({ adds }) => !adds)
    const [variant, rival] = answering.filter(({ field }) => field)
    if (variant && rival) throw new Error(`${variant.area} and ${rival.area} both answer this call of ${path}`)
    const { operate } = variant ?? answering[0] ?? refuse(`没有这个接口：${path}`, 404)

    const result = await operate(call)
    const reply = result instanceof Reply ? result : new Reply({ data: result ?? null })
    for (const addition of fitting.filter(({ adds }) => adds)) {
      reply.fields.data = Object.assign({}, reply.fields.data, await addition.operate(call))
    }
    return reply
  }
}
