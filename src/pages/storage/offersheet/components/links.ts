// The project, the elevators and the work orders of a quotation depend on one another. Each function answers all three
// after one choice of the user. Filling in a whole quotation goes past them.
import type { QuotationHead } from '@/api/storage/offersheet'

export type Links = Pick<QuotationHead, 'project' | 'elevator' | 'relevancy'>

/** Another number of elevators can't be those of the orders. */
export function withElevators({ project, elevator, relevancy }: Links, chosen: Links['elevator']): Links {
  const next = chosen?.length ? chosen : null
  return { project, elevator: next, relevancy: next?.length === elevator?.length ? relevancy : { orderList: [] } }
}

export function withProject(links: Links, project: Links['project']): Links {
  return { ...withElevators(links, null), project }
}

/** The first order names the plot and the elevator. Without one they stay. */
export function withOrders({ project, elevator }: Links, orderList: Links['relevancy']['orderList']): Links {
  const [first] = orderList
  if (!first) return { project, elevator, relevancy: { orderList } }
  const nobody = { id: '', str: '' }
  return {
    project: { ...nobody, ...first.plot, source: 'plot', wygroup: { ...nobody, ...first.wygroup } },
    elevator: [{ id: first.elevator?.id ?? '', str: first.elevator?.info?.position ?? '' }],
    relevancy: { orderList },
  }
}
