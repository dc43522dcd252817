import type { Company } from '../company'
import type { Operations } from '../operation'
import { inRegions } from '../regions'

export function plot({ plots, areas }: Company): Operations {
  return inRegions(plots.operations('/weixin/videru.basic.plot/'), areas)
}
