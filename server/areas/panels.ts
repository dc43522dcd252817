/*
 * Builds the basic content of the home panels, one per business area, from the menus of the staff
 * member and some fixed tiles. Figures do not come from here: an area passes a function to
 * onPanel, which registers it as an addition to the answer of the index request. The shared type
 * of answers ties each panel name to the shape that its content and figures must have.
 */
import type {
  AccountantAnswer,
  InstallServiceAnswer,
  OAAnswer,
  PanelTile,
  SaleServiceAnswer,
  StorageAnswer,
  VideruAnswer,
} from '../../src/api/home'
import type { PagePath } from '../../src/config/pages'
import { menusIn } from '../menus'
import { addTo, variants } from '../operation'
import type { Staff } from '../people'

/**
 * The slash is added here, so pages are passed without one, just as PagePath spells them.
 */
const tile = (title: string, color: string, icon: string, page: PagePath, description?: string): PanelTile => ({
  title,
  color,
  icon,
  appPage: `/${page}`,
  description,
})

/**
 * Lets the compiler reject figures that do not belong to the named panel.
 */
type Answers = {
  videru: VideruAnswer
  storage: StorageAnswer
  oa: OAAnswer
  accountant: AccountantAnswer
  saleservice: SaleServiceAnswer
  installservice: InstallServiceAnswer
}

/** An area puts figures from its own records on a panel. */
export function onPanel<Name extends keyof Answers>(name: Name, figures: (staff: Staff) => Partial<Answers[Name]>) {
  // A request that carries an __action yields false, so its figures are not computed.
  return addTo(variants('/weixin/videru.main/index', { [name]: ({ data, staff }) => !data.__action && figures(staff) }))
}

/** What the panel of each business area shows, apart from the push messages. */
export const panels: Record<string, (staff: Staff) => object> = {
  videru: (staff): VideruAnswer => ({
    menus: menusIn(staff, '工单管理', '基础信息'),
    statisticsMenus: staff.isManager
      ? [
          tile('日期统计', 'red', 'icon-riqitixing', 'pages/statistics/remind/index'),
          tile('电梯故障统计', 'orange', 'icon-guzhangtongji', 'pages/statistics/fault/index'),
          tile('月度报表', 'cyan', 'icon-yuedubaobiao', 'pages/statistics/reports/index'),
        ]
      : [],
  }),
  // The tiles are the same for everybody; just the menus depend on the person.
  storage: (staff): StorageAnswer => ({
    goodsActions: [
      tile('物料申请', 'blue', 'icon-shenqingdan', 'pages/storage/applysheet/index'),
      tile('物料出库', 'orange', 'icon-chuku', 'pages/storage/outstore/index'),
    ],
    goodsCodeActions: [
      tile('物料管理', 'green', 'icon-wuliao', 'pages/storage/goodsCode/index', '查看与维护'),
      tile('盘库计划', 'purple', 'icon-panku', 'pages/storage/checkStore/index', '清点库存'),
      tile('供应商', 'cyan', 'icon-gongyingshang', 'pages/storage/supplier/index', '联系与报价'),
    ],
    menus: menusIn(staff, '库房物料'),
  }),
  oa: (staff): OAAnswer => ({ menus: menusIn(staff, '协同办公') }),
  accountant: (staff): AccountantAnswer => ({ menus: menusIn(staff, '资金财务') }),
  saleservice: (staff): SaleServiceAnswer => ({ menus: menusIn(staff, '销售管理') }),
  installservice: (staff): InstallServiceAnswer => ({ menus: menusIn(staff, '安装管理') }),
}
