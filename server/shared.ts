import type { Company } from './company'

/**
 * Records that several areas work on, such as the one stock: `export const stockOf = shared((company) => …)`.
 * They are made once for each company, when the first area asks for them.
 */
export function shared<Records extends object>(create: (company: Company) => Records) {
  const made = new WeakMap<Company, Records>()
  return (company: Company): Records => {
    const records = made.get(company) ?? create(company)
    made.set(company, records)
    return records
  }
}
