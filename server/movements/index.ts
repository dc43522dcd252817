import { shared } from '../shared'
import { movementOffice } from './office'
import { seedMovements } from './seed'

export { showDocument } from './records'

/** All stock-ins, stock-outs and deliveries, by their kind. */
export const documentsOf = shared((company) => {
  const office = movementOffice(company)
  seedMovements(company, office)
  return office
})
