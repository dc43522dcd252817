import { FilecabinetSpecialAttributeTypes } from '../../../src/utils/enums/filecabinet'
import { now, timeOf } from '../../clock'
import { Collection } from '../../collection'
import type { Company } from '../../company'
import type { Staff } from '../../people'
import { type Reference, refer } from '../../reference'
import { store } from '../../uploads'

/** A folder, or with a `url` a file */
export interface Item {
  id: string
  parent?: Item
  text: string
  url?: string
  creator: Reference
  inTime: number
  password?: string
  /** The only staff who see it and what is in it */
  allowItems?: Reference[]
  attributeType?: Reference
}

/** The folders from the top down, followed by the item itself */
export const wayTo = (item?: Item): Item[] => (item ? [...wayTo(item.parent), item] : [])

const nearest = (item: Item | undefined, fits: (step: Item) => unknown) => wayTo(item).reverse().find(fits)

/** The nearest folder with a password guards all that lies below it. */
export const guardOf = (item?: Item) => nearest(item, ({ password }) => password)

export const viewersOf = (item?: Item) => nearest(item, ({ allowItems }) => allowItems)?.allowItems

export const isVisible = (item: Item, { id }: Staff) =>
  wayTo(item).every(({ allowItems }) => allowItems?.some((one) => one.id === id) ?? true)

export class Cabinet extends Collection<Item> {
  put(parent: Item | undefined, creator: Staff, fields: Pick<Item, 'text'> & Partial<Item>): Item {
    return this.add({ parent, creator: refer(creator), inTime: now(), attributeType: parent?.attributeType, ...fields })
  }
}

/** Documents for all, a folder with the password of the accounts, one for two people, and the data of a plot. */
export function createCabinet({ staff, plots }: Company): Cabinet {
  const cabinet = new Cabinet('cabinetItems')
  const [wang, li] = [staff.rows[0]!, staff.rows[1]!]
  const folder = (parent: Item | undefined, text: string, more?: Partial<Item>) =>
    cabinet.put(parent, wang, { text, inTime: timeOf('10:20', 60 - cabinet.rows.length), ...more })
  const file = (parent: Item, text: string, ...lines: string[]) =>
    folder(parent, text, { url: store(new File([lines.join('\n')], text, { type: 'text/plain;charset=utf-8' })).url })

  const manuals = folder(undefined, '技术资料')
  file(
    folder(manuals, '控制柜图纸'),
    '一体机接线说明.txt',
    'R、S、T 接进线，U、V、W 接曳引机',
    '断电十分钟后才可触碰端子',
  )
  file(
    manuals,
    '半月保养作业指导书.v2.txt',
    '一、机房：温度、照明、制动器间隙',
    '二、轿厢：对讲、光幕、平层',
    '三、底坑：积水、缓冲器、张紧轮',
  )
  file(
    manuals,
    '困人救援操作规程.txt',
    '一、通过对讲安抚乘客',
    '二、断开主电源，确认轿厢位置',
    '三、松闸盘车至平层，打开层门',
  )
  file(
    folder(undefined, '财务凭证', { password: 'quorvel' }),
    '上半年维保费汇总.txt',
    '应收 486000 元',
    '已收 431500 元',
  )
  file(
    folder(undefined, '一部内部资料', { allowItems: [wang, li].map(refer) }),
    '值班补贴办法.txt',
    '夜班每次 80 元',
    '节假日每天 200 元',
  )

  const plotData = folder(undefined, '项目资料', { attributeType: FilecabinetSpecialAttributeTypes.plot_data })
  file(folder(folder(plotData, plots.rows[0]!.name), '检验报告'), '年检合格证.txt', '检验结论：合格')
  return cabinet
}
