import { shared } from '../shared'
import { Ledger } from './books'
import { seedCash } from './seedCash'
import { seedContracts } from './seedContracts'
import { seedInvoices } from './seedInvoices'
import { seedMoney } from './seedMoney'
import { seedPartners } from './seedPartners'

/** The one ledger: projects and their clients, contracts, bills, invoices, cash records, accounts and trees of types. */
export const ledgerOf = shared((company) => {
  const ledger = new Ledger()
  seedPartners(ledger, company)
  seedContracts(ledger, company)
  seedMoney(ledger, company)
  seedCash(ledger, company)
  seedInvoices(ledger, company)
  return ledger
})
