/*
 * Answers two lookups for application forms: a paged list of projects, whose source depends on the
 * request's type, and a list of contracts from the company's ledger. Plots and ledger projects are
 * mapped to small rows on each request, while the custom projects live in a collection made once
 * per call of the function below.
 */
import { ContractNature } from '../../../src/utils/enums/accountant/contract'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import { ledgerOf } from '../../ledger'
import { pageOf, rangeInFen } from '../../list'
import { type Operations, variants } from '../../operation'

/** What an application can be linked with: projects, and contracts under which the company pays. */
export default function links(company: Company): Operations {
  const ledger = ledgerOf(company)
  const custom = new Collection<{ id: string; name: string; remark?: string }>('customProjects')
  custom.add({ name: '公司日常', remark: '行政部' })
  custom.add({ name: '员工培训' })

  // These are functions, not ready arrays, so each request reads the current rows. A type with no
  // entry here yields an empty page instead of a refusal.
  const projects: Record<string, () => object[]> = {
    videru: () => company.plots.rows.map(({ id, name, wygroup }) => ({ id, name, wygroup })),
    // The same ledger projects serve both selling keys. Only the field differs: client goes out as
    // customer here and as client below.
    selling: () => ledger.projects.rows.map(({ id, name, client }) => ({ id, name, customer: client })),
    v5Selling: () => ledger.projects.rows.map(({ id, name, client }) => ({ id, name, client })),
    custom: () => custom.rows,
  }

  return {
    '/weixin/videru.office.application/getProjectList': ({ data: { type, ...request } }) =>
      pageOf(projects[type]?.() ?? [], request),
    ...variants(
      '/weixin/videru.office.common/getList',
      {
        // The fixed nature stands after the spread request, so a nature sent by the client cannot
        // replace it. The name is taken out so that it does not reach the contract filter.
        contract: ({ data: { name, searchKeywords, totalMoney, ...request } }) =>
          ledger.contracts.list({
            ...request,
            keywords: searchKeywords,
            nature: ContractNature.pay,
            totalMoney: rangeInFen(totalMoney),
          }),
      },
      'name',
    ),
  }
}
