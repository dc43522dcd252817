/**
 * Lists the kinds of fault statistics together with the page on which each one starts. Kinds that
 * spread `faultList` start at the list of faults and carry the flag `isFaultList`; the others
 * start directly at their own level. The type of the paths keeps the entries here and the levels
 * of drillDown.ts to the same five lists.
 */
const faultList = { pagePath: 'pages/statistics/fault/faultList', isFaultList: 1 } as const

export type LevelPath = `pages/statistics/fault/${'fault' | 'wygroup' | 'plot' | 'elevator' | 'staff'}List`

/**
 * `isFaultList` is the number 1 here, but drillDown.ts compares it with the text "1", as it
 * arrives there in a page's query.
 */
export interface FaultKind {
  type: string
  title: string
  icon: string
  /** Its full list */
  pagePath?: LevelPath
  /** The way down begins with a fault. */
  isFaultList?: 1
}

export const FaultStatisticsKinds: readonly FaultKind[] = [
  { type: 'rate', title: '故障率统计', icon: 'icon-guzhangshuaitongji', ...faultList },
  { type: 'module', title: '故障模块', icon: 'icon-guzhangmokuaitongji', ...faultList },
  { type: 'position', title: '故障部位统计', icon: 'icon-guzhangbuweitongji', ...faultList },
  {
    type: 'wygroup',
    title: '使用单位故障统计',
    icon: 'icon-shiyongdanweiguzhangtongji',
    pagePath: 'pages/statistics/fault/wygroupList',
  },
  {
    type: 'plot',
    title: '项目故障统计',
    icon: 'icon-xiangmuguzhangtongji',
    pagePath: 'pages/statistics/fault/plotList',
  },
  {
    type: 'elevator',
    title: '电梯故障统计',
    icon: 'icon-diantiguzhangtongji',
    pagePath: 'pages/statistics/fault/elevatorList',
  },
  { type: 'elevatorType', title: '电梯类型故障统计', icon: 'icon-diantileixingtongji' },
  {
    type: 'repair',
    title: '维修故障统计',
    icon: 'icon-videruyuanweixiutongji',
    pagePath: 'pages/statistics/fault/staffList',
  },
]
