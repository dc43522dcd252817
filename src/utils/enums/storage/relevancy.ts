import { EnumMaker } from '../EnumMaker'

/** The tabs of the project picker, and the `source` of a linked project. */
export const StorageCommonRelevancyProjectSelectPageTabs = EnumMaker(['plot', 'project', 'custom'])

/** The tabs of the order picker, and the `source` of a linked order: the id of its type. */
export const StorageCommonRelevancyOrderSelectPageTabs = EnumMaker(['repair', 'maintain'])

/** The label of a linked project, by its source. A custom project has none. */
export const StorageRenderProjectSourceText: Readonly<Record<string, string | undefined>> = {
  plot: '维保项目',
  project: '销安项目',
}

/** The label of a linked order, by its source. */
export const StorageRenderOrderSourceText: Readonly<Record<string, string | undefined>> = {
  repair: '维修',
  maintain: '保养',
}

/** The answer to a tap on a linked sales or installation project. */
export const StorageV5SellingInstallHintText = '销售安装相关功能需定制才能使用'
