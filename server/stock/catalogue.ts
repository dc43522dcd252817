import { toFen } from '../../src/utils/amounts'
import { dayOf, now, timeOf } from '../clock'
import { Collection } from '../collection'
import { pageOf } from '../list'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { shared } from '../shared'
import { parts } from './parts'
import { pictureOf } from './pictures'

export interface Category {
  id: string
  /** The parent's id, "0" at the top. */
  fid: string
  title: string
  level: number
  /** The titles from the top down to this one */
  mergeName: string
  top: Reference[]
  thumbnail: string
  inTime: number
}

/** A goods code. Prices are in fen. */
export interface Goods {
  id: string
  code: string
  name: string
  specification: string
  unit: string
  isPhysical: number
  imageList: { url: string }[]
  category: Reference & { fid: string; name: string; top: Reference[] }
  brand: string
  elevatorType: Reference[]
  elevatorBrand: string
  label: Reference[]
  project: object[]
  sellGuidePrice: number
  installGuidePrice: number
  /** The moving average of what was bought */
  costPrice: number
  latestInstorePrice: number
  remind: { title?: string; time?: string; remark?: string } | null
}

/** How a goods code names its category. */
export function filedUnder({ id, fid, title, mergeName, top }: Category): Goods['category'] {
  return { id, fid, str: mergeName, name: title, top }
}

const brands = ['恒驰', '安捷', '远望', '']

/** The goods codes with their categories and labels. */
export const catalogueOf = shared(({ plots }) => {
  const categories = new Collection<Category>('goodsCategories')
  const labels = new Collection<{ id: string; title: string }>('goodsLabels')
  const goods = new Collection<Goods>('goods')

  function addCategory(title: string, parent?: Category): Category {
    const category = categories.add({
      title,
      fid: parent?.id ?? '0',
      level: parent ? parent.level + 1 : 0,
      mergeName: parent ? `${parent.mergeName} > ${title}` : title,
      top: [...(parent?.top ?? [])],
      thumbnail: '',
      inTime: now(),
    })
    category.top.push({ id: category.id, str: title })
    return category
  }

  const labelled = ['常用', '易损件', '需预订'].map((title) => ({ id: labels.add({ title }).id, str: title }))

  function addGoods(category: Category, name: string, unit: string, specification: string, costPrice: number): void {
    const place = goods.rows.length
    const isPhysical = unit !== '次'
    goods.add({
      code: `WL${1001 + place}`,
      name,
      specification,
      unit,
      isPhysical: Number(isPhysical),
      imageList: isPhysical && place % 7 < 6 ? [pictureOf(name), pictureOf(name + category.title)] : [],
      category: filedUnder(category),
      brand: isPhysical ? brands[place % brands.length]! : '',
      elevatorType: [],
      elevatorBrand: '通用',
      label: labelled.slice(place % 5, (place % 5) + 2),
      project: [],
      sellGuidePrice: Math.round(costPrice * 0.14) * 10,
      installGuidePrice: Math.round(costPrice * 0.002) * 100,
      costPrice,
      latestInstorePrice: costPrice,
      remind: null,
    })
  }

  for (const [mainTitle, subs] of Object.entries(parts)) {
    const main = Object.assign(addCategory(mainTitle), { thumbnail: pictureOf(mainTitle).url })
    for (const [title, kinds] of Object.entries(subs)) {
      const sub = addCategory(title, main)
      for (const [name, unit, cost, models] of kinds) {
        for (const [rank, model] of models.split(' ').entries()) {
          addGoods(sub, name, unit, model, toFen(cost * (1 + rank * 0.15)))
        }
      }
    }
  }
  const ropes = categories.rows.find(({ title }) => title === '钢丝绳')
  addCategory('8毫米钢丝绳（适用于额定速度不超过1.75米每秒的乘客电梯）', ropes)
  addCategory('10毫米钢丝绳', ropes)

  /** For the records of other areas: the first model of that name. */
  const named = (name: string) => goods.rows.find((one) => one.name === name) ?? goods.find(name)

  const { id, name, wygroup } = plots.rows[0]!
  Object.assign(named('限速器钢丝绳'), {
    project: [{ id, source: 'plot', str: name, wygroup }],
    remind: { title: '更换周期', time: dayOf(timeOf('00:00', -7)), remark: '满五年的整根更换' },
  })

  return { categories, labels, goods, addCategory, named }
})

/**
 * A page of the rows whose goods are what a goods list or search asks for: `main`, `sub`, `keywords` and the filter
 * items that all of them have. Further fields of the request filter the rows themselves.
 */
export function pageOfGoods<Row>(rows: readonly Row[], goodsOf: (row: Row) => Goods, request: Fields) {
  const { main, sub, keywords, name, specification, code, category, label, isPhysical, ...further } = request
  const filter = { name, specification, code, category, label, isPhysical, 'category.top.id': sub ?? main }
  const isWanted = (one: Goods) =>
    `${one.code} ${one.name} ${one.specification}`.includes(keywords ?? '') && pageOf([one], filter).count > 0
  return pageOf(
    rows.filter((row) => isWanted(goodsOf(row))),
    further,
  )
}
