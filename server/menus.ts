/*
 * Holds the table of the app's features and cuts it down to what one staff member may use.
 * `groupsOf` does the filtering and shapes the entries; `menusOf` returns the result as groups,
 * `menusIn` as one flat list for chosen group titles. Entry ids are computed from positions in the
 * table, and the shortcuts use the same computation, so a shortcut and its menu entry agree
 * without a stored id.
 */
import type { PagePath } from '../src/config/pages'
import { keepsStores, type Staff } from './people.ts'

type Audience = (staff: Staff) => boolean
/**
 * The default for a group that names no audience.
 */
const everybody: Audience = () => true
const managers: Audience = ({ isManager }) => isManager
/**
 * Whoever keeps stores is left out here, and so loses the whole group 工单管理 as well as the entry
 * 电梯分配.
 */
const fieldStaff: Audience = (staff) => !keepsStores(staff)

/** The former home of the storage is still listed, though it is no page of the app any more. */
type Address = PagePath | `${PagePath}?${string}` | 'pages/storage/index/index'
/**
 * The icon name goes out as `remark`, and the page gets a leading slash. Without an audience of
 * its own, an entry takes that of its group.
 */
type Entry = [title: string, icon: string, page: Address, isFor?: Audience]

/**
 * The order matters: group and entry positions make up the ids, so inserting or moving an entry
 * changes the ids of those behind it. Titles matter too, for the shortcuts pick entries by exact
 * title and `menusIn` picks groups the same way.
 */
const features: { title: string; isFor?: Audience; entries: Entry[] }[] = [
  {
    title: '工单管理',
    isFor: fieldStaff,
    entries: [
      ['保养计划', 'icon-baoyangjihua', 'pages/maintain/index'],
      ['保养工单', 'icon-gongzuotai-baoyang', 'pages/order/maintain/index'],
      ['维修工单', 'icon-gongzuotai-weixiu', 'pages/order/repair/index'],
      ['巡查工单', 'icon-xuncha', 'pages/order/inspect/index'],
      ['报修中心', 'icon-baoxiu', 'pages/repair/report/index'],
      ['维修罗盘', 'icon-weixiuluopan', 'pages/order/repair/overview'],
      ['故障码库', 'icon-guzhangmaku', 'pages/order/repair/faultLib/index'],
    ],
  },
  {
    title: '基础信息',
    entries: [
      ['电梯', 'icon-dianti', 'pages/basic/elevator/index'],
      ['小区', 'icon-xiaoqu', 'pages/basic/plot/index'],
      ['物业', 'icon-wuye', 'pages/basic/wygroup/index'],
      ['电梯分配', 'icon-diantifenpei', 'pages/elevatorassignment/index', fieldStaff],
    ],
  },
  {
    title: '库房物料',
    entries: [
      ['物料管理', 'icon-wuliao', 'pages/storage/goodsCode/index'],
      ['物料申请', 'icon-shenqingdan', 'pages/storage/applysheet/index'],
      ['物料入库', 'icon-ruku', 'pages/storage/instore/index'],
      ['物料出库', 'icon-chuku', 'pages/storage/outstore/index'],
      ['物料流转', 'icon-liuzhuan', 'pages/storage/delivery/index'],
      ['物料报价', 'icon-baojia', 'pages/storage/offersheet/index'],
      ['采购申请', 'icon-caigou', 'pages/storage/procurementsheet/index'],
      ['盘库计划', 'icon-panku', 'pages/storage/checkStore/index'],
      ['供应商', 'icon-gongyingshang', 'pages/storage/supplier/index'],
      ['库存管理', 'icon-kucun', 'pages/storage/index/index'],
      ['库存汇总', 'icon-kucun', 'pages/storage/storeStatistics/index'],
      ['库位库存', 'icon-liebiao1', 'pages/storage/storeShelfGoods/index'],
      ['我的库存', 'icon-geren', 'pages/storage/storeStatistics/mine'],
      ['物料账单', 'icon-zhangdan', 'pages/storage/bill/index'],
      ['销售利润', 'icon-lirun', 'pages/storage/profit/index', managers],
    ],
  },
  {
    title: '协同办公',
    entries: [
      ['考勤', 'icon-kaoqin', 'pages/office/sign/index'],
      ['审批', 'icon-wode-shenpi', 'pages/office/application/index'],
      ['日志', 'icon-wode-rizhi', 'pages/work/log/index'],
      ['公告', 'icon-gonggaotongzhi', 'pages/user/announce/index'],
      ['通讯录', 'icon-tongxunlu', 'pages/user/contact/index'],
      ['文件柜', 'icon-wenjiangui', 'pages/filecabinet/index'],
      ['项目移交', 'icon-yijiao', 'pages/kitBox/projectTransfer/index'],
      ['备忘提醒', 'icon-beiwang', 'pages/kitBox/remind/index'],
      ['在线培训', 'icon-peixun', 'pages/exam/index'],
      ['项目通知', 'icon-tongzhi', 'pages/kitBox/projectNotice/index'],
    ],
  },
  {
    title: '销售管理',
    isFor: managers,
    entries: [
      ['拜访记录', 'icon-baifang', 'pages/saleService/followup/index'],
      ['销售项目', 'icon-xiangmu', 'pages/saleService/project/index'],
      ['销售合同', 'icon-hetong', 'pages/accountant/contract/index?role=saleService'],
      ['销售账单', 'icon-zhangdan', 'pages/accountant/bill/index?role=saleService'],
    ],
  },
  {
    title: '安装管理',
    isFor: managers,
    entries: [
      ['安装项目', 'icon-xiangmu', 'pages/saleService/project/index?role=installService'],
      ['安装分项', 'icon-gongchengjinhang', 'pages/saleService/project/install/list'],
      ['安装合同', 'icon-hetong', 'pages/accountant/contract/index?role=installService'],
      ['安装账单', 'icon-zhangdan', 'pages/accountant/bill/index?role=installService'],
    ],
  },
  {
    title: '资金财务',
    isFor: managers,
    entries: [
      ['合同', 'icon-hetong', 'pages/accountant/contract/index'],
      ['账单', 'icon-zhangdan', 'pages/accountant/bill/index'],
      ['票据', 'icon-piaoju', 'pages/accountant/ticket/index'],
      ['资金流水', 'icon-zijinliushui', 'pages/accountant/cash/index'],
      ['账户信息', 'icon-zhanghu', 'pages/accountant/cashaccount/index'],
      ['资金汇总', 'icon-zijinhuizong', 'pages/accountant/cashstatistics/index'],
      ['资金报表', 'icon-yuedubaobiao', 'pages/count/cash/index'],
      ['借贷汇总', 'icon-jiedai', 'pages/count/borrow/index'],
    ],
  },
  {
    title: '统计报表',
    isFor: managers,
    entries: [
      ['月度报表', 'icon-yuedubaobiao', 'pages/statistics/reports/index'],
      ['电梯故障统计', 'icon-guzhangtongji', 'pages/statistics/fault/index'],
      ['日期统计', 'icon-riqitixing', 'pages/statistics/remind/index'],
      ['位置汇总', 'icon-weizhihuizong', 'pages/statistics/location/index'],
    ],
  },
]

/**
 * The fourth entry of the second group has group 1 and place 3, which gives 104, padded to 22
 * digits behind "e0" for 24 characters in total. A group can hold 100 entries before its numbers
 * run into those of the next.
 */
const idOfEntry = (group: number, place: number) => `e0${(group * 100 + place + 1).toString().padStart(22, '0')}`

/** What a newcomer finds on the home page. Each account sees what it may use of it. */
export const shortcuts = features.flatMap(({ entries }, group) =>
  entries.flatMap(([title], place) =>
    ['保养计划', '报修中心', '电梯', '物料管理', '库存汇总', '审批', '账单'].includes(title)
      ? [idOfEntry(group, place)]
      : [],
  ),
)

/**
 * Returns a group even when nothing in it is open to this person; its `subMenu` is then empty, and
 * callers deal with that.
 */
function groupsOf(staff: Staff) {
  return features.map(({ title, isFor: groupIsFor = everybody, entries }, group) => ({
    title,
    isMenu: true,
    subMenu: entries.flatMap(([name, remark, page, isFor = groupIsFor], place) => {
      // An entry's own audience replaces the group's and is not added to it: 销售利润 is for managers
      // although its group is open to everybody. Returning an empty list instead of filtering
      // beforehand keeps `place` the position in the full table, so an entry has the same id for
      // each person who sees it.
      return isFor(staff) ? { id: idOfEntry(group, place), title: name, isMenu: true, remark, appPage: `/${page}` } : []
    }),
  }))
}

/** The features that somebody may use, as groups of menu entries. */
export function menusOf(staff: Staff) {
  // Groups left without entries are dropped, so that no bare heading appears: a storekeeper does
  // not get 工单管理 at all.
  return { subMenu: groupsOf(staff).filter(({ subMenu }) => subMenu.length > 0) }
}

/** Their entries of some groups, as the panels of the business areas list them. */
export function menusIn(staff: Staff, ...titles: string[]) {
  // Entries come in the order of the table, not of the titles asked for. A title that matches no
  // group adds nothing.
  return groupsOf(staff).flatMap(({ title, subMenu }) => (titles.includes(title) ? subMenu : []))
}
