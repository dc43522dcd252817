import { shared } from '../shared'
import { billOffice } from './office'
import { seedStorageBills } from './seed'

/** The bills of the ledger that are raised over deliveries. */
export const storageBillsOf = shared((company) => {
  const office = billOffice(company)
  seedStorageBills(company, office)
  return office
})
