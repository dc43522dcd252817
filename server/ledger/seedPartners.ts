/*
 * Fills the ledger with clients, one project for each, and the counterparties, all built from two
 * short tables and given a contact person.
 */
import { ProjectBusinessType } from '../../src/utils/enums/accountant/project'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { idOf } from '../ids'
import { refer } from '../reference'
import type { Ledger } from './books'

const projects = [
  ['滨江壹号院', '杭州远景置业有限公司', '吴天成'],
  ['云栖科创园二期', '云栖园区建设发展有限公司', '钱敏'],
  ['江畔名苑加装电梯', '江畔名苑业主委员会', '何秀兰'],
  ['城北人民医院住院楼', '城北人民医院', '高志远'],
] as const

const counterparties = [
  ['合擎电梯制造有限公司', '林国栋'],
  ['恒力机电安装工程队', '马永强'],
  ['立岳配件贸易有限公司', '唐小雨'],
] as const

/** Those whom the company sells to and buys from. */
export function seedPartners(ledger: Ledger, { staff }: Company): void {
  // The first two staff members take charge of sale and installation, so there must be at least
  // two.
  const [wang, li] = staff.rows.map((member) => ({ ...refer(member), mobile: member.mobile }))
  const contact = (place: number, name: string, job: string) => ({
    id: idOf('partnerContacts', place),
    name,
    place: job,
    mobile: `137000000${String(place).padStart(2, '0')}`,
  })

  projects.forEach(([name, client, person], index) => {
    ledger.projects.add({
      name,
      client: refer(ledger.clients.add({ name: client, number: `KH00${index + 1}` })),
      business: [ProjectBusinessType.sale, ProjectBusinessType.install],
      linkMan: [contact(index + 1, person, '项目经理')],
      chargeMan_sale: [wang!],
      chargeMan_install: [li!],
      inTime: timeOf('10:00', 300 - index * 40),
    })
  })
  // Contacts of both tables draw their ids from one series. Starting at 11 keeps these clear of
  // the projects' 1 to 4, as long as there are at most ten projects.
  counterparties.forEach(([title, person], index) => {
    ledger.counterparties.add({ title, linkMan: [contact(index + 11, person, '业务经理')] })
  })
}
