import type {
  AccountantAnswer,
  InstallServiceAnswer,
  OAAnswer,
  OfficeApplicationRecord,
  PanelTile,
  SaleServiceAnswer,
  StorageAnswer,
  VideruAnswer,
} from '../../src/api/home'
import type { PagePath } from '../../src/config/pages'
import type { EnumKeys } from '../../src/utils/enums/EnumMaker'
import { OfficeApplicationTemplateTypes } from '../../src/utils/enums/office/application'
import { timeOf } from '../clock'
import { idOf } from '../ids'
import { menusIn } from '../menus'
import { addTo, variants } from '../operation'
import type { Staff } from '../people'

const tile = (title: string, color: string, icon: string, page: PagePath, description?: string): PanelTile => ({
  title,
  color,
  icon,
  appPage: `/${page}`,
  description,
})

const money = (total: number, happened: number) => ({
  money: total,
  happenedMoney: happened,
  notHappenedMoney: total - happened,
})
const overview = {
  contract: { receive: money(128600000, 92450000), pay: money(36820050, 30000000) },
  bill: { receive: money(45200000, 45200000), pay: money(8215080, 615080) },
}

function application(
  place: number,
  type: (typeof OfficeApplicationTemplateTypes)[typeof EnumKeys][number],
  name: string,
  more: Partial<OfficeApplicationRecord>,
): OfficeApplicationRecord {
  return {
    id: idOf('applications', place),
    client: { staff: { name: ['李明', '陈志强', '赵晓燕'][place % 3] } },
    types: [{ str: '审批' }, { str: name, type: OfficeApplicationTemplateTypes[type] }],
    inTime: timeOf('17:20', place),
    manager: [{ name: '王建国' }],
    ...more,
  }
}

const applications = [
  application(1, 'sign_ineffect', '请假', {
    startTime: { time: timeOf('00:00', -1), type: 'AM' },
    endTime: { time: timeOf('00:00', -2), type: 'PM' },
  }),
  application(2, 'cash', '费用报销', {
    totalPrice: 12345,
    items: [{ str: '差旅费' }],
    remark: '文溪商务大厦夜间抢修的打车费与餐费',
    managerHistory: [
      [
        { id: '1', str: '王建国' },
        { id: '2', str: '孙丽' },
      ],
    ],
  }),
  application(3, 'common', '用车', { explain: '运送曳引轮到江畔名苑', remark: '' }),
]

const waitsFor = (name: string, { managerHistory, manager }: OfficeApplicationRecord) =>
  (managerHistory?.at(-1)?.map(({ str }) => str) ?? [manager?.at(-1)?.name]).includes(name)

type Answers = {
  videru: VideruAnswer
  storage: StorageAnswer
  oa: OAAnswer
  accountant: AccountantAnswer
  saleservice: SaleServiceAnswer
  installservice: InstallServiceAnswer
}

/** An area puts figures from its own records on a panel, in the place of the fixed ones below. */
export function onPanel<Name extends keyof Answers>(name: Name, figures: (staff: Staff) => Partial<Answers[Name]>) {
  return addTo(variants('/weixin/videru.main/index', { [name]: ({ data, staff }) => !data.__action && figures(staff) }))
}

/** What the panel of each business area shows, apart from the push messages. */
export const panels: Record<string, (staff: Staff) => object> = {
  videru: (): VideruAnswer => ({
    overview: { planElevators: 4, repairOrderCount: 1, maintainOrderCount: 2 },
    repairOverview: { unFinishedNumber: 3, severeExpireNumber: 1, generalExpireNumber: 1 },
    menus: [...menusIn('工单管理'), ...menusIn('基础信息')],
    statisticsMenus: [
      tile('超期未保电梯', 'red', 'icon-chaocibaoyang', 'pages/statistics/remind/index'),
      tile('电梯故障统计', 'orange', 'icon-guzhangtongji', 'pages/statistics/fault/index'),
      tile('工单耗时', 'cyan', 'icon-gongdanhaoshi', 'pages/statistics/reports/index'),
    ],
  }),
  storage: (): StorageAnswer => ({
    goodsActions: [
      tile('物料申请', 'blue', 'icon-shenqingdan', 'pages/storage/applysheet/index'),
      tile('物料出库', 'orange', 'icon-chuku', 'pages/storage/outstore/index'),
    ],
    goodsCodeActions: [
      tile('物料管理', 'green', 'icon-wuliao', 'pages/storage/goodsCode/index', '查看与维护'),
      tile('盘库计划', 'purple', 'icon-panku', 'pages/storage/checkStore/index', '清点库存'),
      tile('供应商', 'cyan', 'icon-gongyingshang', 'pages/storage/supplier/index', '联系与报价'),
    ],
    menus: menusIn('库房物料'),
  }),
  oa: ({ name }): OAAnswer => ({
    sign: {
      log: [
        { configTime: timeOf('08:30'), time: timeOf('08:21'), isNormal: true },
        { configTime: timeOf('12:00'), time: timeOf('11:38'), isNormal: false, status: '早退' },
        { configTime: timeOf('13:30') },
        { configTime: timeOf('17:30') },
      ],
      signConfig: { name: '维保人员考勤' },
    },
    menus: menusIn('协同办公'),
    unfinishedApplication: applications.filter((one) => waitsFor(name, one)),
  }),
  accountant: (): AccountantAnswer => ({ overview, menus: menusIn('资金财务') }),
  saleservice: (): SaleServiceAnswer => ({
    project: { all: 26, ongoing: 9, cancel: 3 },
    overview: { contract: overview.contract },
    menus: menusIn('销售管理'),
  }),
  installservice: (): InstallServiceAnswer => ({
    project: { all: 12, start: 5, noStart: 4, over: 3 },
    overview,
    menus: menusIn('安装管理'),
  }),
}
