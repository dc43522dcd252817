/*
 * Plants the fixed types in both trees, then signs contracts and issues the bills of their plans.
 * Small helpers supply parties, project and dates as partial terms; `sign` merges them and derives
 * both the total and the bills from one list of instalments, so the two agree. Projects,
 * counterparties, staff and plots must exist already, because they are picked by their place. The
 * order of signing decides the numbers of contracts and bills.
 */
import { BillTypes } from '../../src/utils/enums/accountant/bill'
import { ContractNature, ContractTypes } from '../../src/utils/enums/accountant/contract'
import { timeOf } from '../clock'
import type { Company } from '../company'
import { type Reference, refer } from '../reference'
import { store } from '../uploads'
import { lineOf } from './billLines'
import type { Ledger } from './books'
import type { Contract } from './records'
import type { TypeReference, TypeTree } from './typeTree'

const daysAgo = (days: number) => timeOf('00:00', days)

/**
 * Sale and installation are planted without a parent, the other three below `videru`, which is why
 * `lineOf` counts their bills as `maintain`.
 */
function plantFixedTypes(tree: TypeTree, types: typeof BillTypes | typeof ContractTypes) {
  const [sale, install, videru] = [tree.plant(types.sale), tree.plant(types.install), tree.plant(types.videru)]
  const below = (type: Reference) => tree.plant(type, videru)
  return { sale, install, maintain: below(types.maintain), repair: below(types.repair), other: below(types.other) }
}

const elevator = (number: string, brand: string, type: string, singlePrice: number) => ({
  number,
  brand,
  type,
  model: 'QH-1050',
  layers: '18/18',
  load: 1050,
  speed: 1.75,
  singlePrice,
  freightPrice: 3000,
  installPrice: 28000,
})

const maintenanceTerms = (elevatorCount: number, staff: Reference) => ({
  elevatorCount,
  repairPhone: '0571-86000119',
  arrange: 30000,
  maintainType: { id: '1', str: '半包' },
  support: { status: true, staff: [staff] },
  maintainSpace: 15,
  pay: { space: { str: '每季度' }, type: { str: '银行转账' }, isReceipt: true, containsYearSurvey: true },
})

/**
 * Stored once when the module loads, so the companies created later refer to the same upload.
 */
const scan = store(new File(['合同正文'], '合同扫描件.txt', { type: 'text/plain;charset=utf-8' }))

/** Contracts of each type in both directions, with their plans, and a bill that belongs to none. */
export function seedContracts(ledger: Ledger, { staff, plots }: Company): void {
  const { receive, pay } = ContractNature
  const contractType = plantFixedTypes(ledger.contractTypes, ContractTypes)
  const billType = plantFixedTypes(ledger.billTypes, BillTypes)
  const newElevators = ledger.contractTypes.plant('新梯销售', contractType.sale)
  const equipment = ledger.billTypes.plant('设备款', billType.sale)

  const [wang, li] = [refer(staff.rows[0]!), refer(staff.rows[1]!)]
  const ours = [{ ...wang, mobile: staff.rows[0]!.mobile }]
  const entered = (days: number) => ({ wbgroup: { staff: wang }, inTime: timeOf('10:30', days) })

  const forProject = (place: number) => {
    const project = ledger.projects.rows[place]!
    return { project: refer(project), client: project.client, partyA: project.linkMan }
  }
  const forPlot = (place: number) => {
    const plot = plots.rows[place]!
    return { project: refer(plot), client: plot.wygroup, projectType: 'videru' }
  }
  // Has to be spread after `forProject`, whose `partyA` would otherwise replace ours. The
  // `customer` makes `sign` name a payee on the bills instead of a payer.
  const owedTo = (place: number) => {
    const { id, title, linkMan } = ledger.counterparties.rows[place]!
    return { nature: pay, customer: { id, str: title }, partyA: ours, partyB: linkMan }
  }

  /** The instalments are in yuan, and fall due every 90 days from the signing on. */
  function sign(days: number, terms: Partial<Contract> & Pick<Contract, 'type'>, type: TypeReference, plan: number[]) {
    // The contract is added first because its bills need its id. `terms` comes last, so that
    // `owedTo` can override the receivable nature and the default parties.
    const contract = ledger.contracts.add({
      number: `HT${String(ledger.contracts.rows.length + 1).padStart(4, '0')}`,
      nature: receive,
      partyA: [],
      partyB: ours,
      elevatorList: [],
      files: [],
      signTime: daysAgo(days),
      totalMoney: plan.reduce((sum, yuan) => sum + yuan * 100, 0),
      ...entered(days),
      ...terms,
    })
    const { id, nature, project, client, projectType, customer } = contract
    plan.forEach((yuan, place) => {
      // A contract signed 200 days ago with three instalments has them due 200, 110 and 20 days
      // ago. One signed 20 days ago with four has the later ones 70, 160 and 250 days ahead.
      ledger.addBill({
        contractId: id,
        nature,
        project,
        client,
        projectType,
        type,
        line: lineOf(type),
        ...(customer ? { payee: customer } : { payer: client?.str }),
        ...(lineOf(type) === 'maintain' && { isBefore: true }),
        billMoney: yuan * 100,
        payOrReceiveTime: daysAgo(days - place * 90),
        chargeMan: [li],
        ...entered(days),
      })
    })
  }

  // The four values of `singlePrice` add up to 600000 yuan, the sum of the sales plan below. The
  // first two values of `installPrice` match the two instalments of the installation contract.
  const elevatorList = [
    elevator('1#', '合擎', '客梯', 168000),
    elevator('2#', '合擎', '客梯', 168000),
    elevator('3#', '立岳', '货梯', 142000),
    elevator('4#', '远岚', '扶梯', 122000),
  ]
  // In fen, unlike the elevator prices: both together make 60000000, the `totalMoney` of the sales
  // contract.
  const costList = [
    { name: '设备成本', value: 42000000 },
    { name: '预计利润', value: 18000000 },
  ]
  const sale = { type: newElevators, cycle: 90, elevatorList, otherMsg: { costList }, files: [scan] }
  sign(200, { ...sale, ...forProject(0), name: '滨江壹号院电梯设备销售合同' }, equipment, [180000, 360000, 60000])

  const install = { type: contractType.install, cycle: 60, elevatorList: elevatorList.slice(0, 2) }
  sign(150, { ...install, ...forProject(1), name: '云栖科创园电梯安装合同' }, billType.install, [28000, 28000])

  for (const [place, days] of [190, 100, 20].entries()) {
    const { name, allElevator } = plots.rows[place]!
    const period = { startTime: daysAgo(days), endTime: daysAgo(days - 364) }
    const terms = { type: contractType.maintain, otherMsg: maintenanceTerms(allElevator, li), ...period }
    // Each instalment is 900 yuan per elevator, so 10 elevators would give four bills of 9000 yuan
    // and a total of 3600000 fen.
    const plan = Array<number>(4).fill(allElevator * 900)
    sign(days, { ...terms, ...forPlot(place), name: `${name}电梯保养合同` }, billType.maintain, plan)
  }

  const repair = { type: contractType.repair, cycle: 15, otherMsg: { isReceipt: true } }
  sign(45, { ...repair, ...forPlot(3), name: '曳引钢丝绳更换合同' }, billType.repair, [12800.5])
  const typed = { project: { id: '', str: '西溪印象城' }, client: { id: '', str: '西溪商业运营有限公司' } }
  sign(30, { type: contractType.other, ...typed, projectType: 'other', name: '轿厢装潢合同' }, billType.other, [9600])

  const purchase = { type: contractType.sale, cycle: 60, ...forProject(0), ...owedTo(0) }
  // The 420000 yuan equal the first entry of `costList` in the sales contract for the same
  // project.
  sign(195, { ...purchase, name: '滨江壹号院电梯采购合同' }, equipment, [126000, 294000])
  const labour = { type: contractType.install, cycle: 45, ...forProject(1), ...owedTo(1) }
  sign(140, { ...labour, name: '云栖科创园安装劳务合同' }, billType.install, [16000, 16000])

  // Without a `contractId`, `billsOf` finds it for no contract. The amount does not pass through
  // `sign` and is already in fen: 860 yuan, due in 10 days.
  ledger.addBill({
    ...forPlot(0),
    nature: receive,
    type: billType.repair,
    line: 'maintain',
    payer: plots.rows[0]!.wygroup.str,
    isBefore: false,
    billMoney: 86000,
    payOrReceiveTime: daysAgo(-10),
    chargeMan: [li],
    remark: '更换层门门锁两套',
    ...entered(5),
  })
}
