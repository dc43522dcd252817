import { shared } from '../shared'
import { sheetOffice } from './office'
import { seedSheets } from './seed'

export { showSheet } from './progress'

/** All requisitions, procurement requests and quotations, by their kind, and all their `lines`. */
export const sheetsOf = shared((company) => {
  const office = sheetOffice(company)
  seedSheets(company, office)
  return office
})
