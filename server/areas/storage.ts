/*
 * Keeps a tree of goods categories and a two-level list of shelves, and answers requests to read
 * both and to change the categories. Calling the exported function fills two new collections with
 * starting rows before it returns the handlers. The handlers close over those collections, so a
 * category added by one request is there for the next list.
 */
import { now } from '../clock'
import { Collection } from '../collection'
import { type Operations, refuse, variants } from '../operation'

interface Category {
  id: string
  /** The parent's id, "0" at the top. */
  fid: string
  title: string
  level: number
  /** The titles from the top down to this one */
  mergeName: string
  inTime: number
}

interface Shelf {
  id: string
  fid: string
  name: string
}

/** The store rooms: categories of goods, and the shelves with their places. */
export default function storage(): Operations {
  const categories = new Collection<Category>('goodsCategories')
  const shelves = new Collection<Shelf>('shelves')

  // Level and mergeName are derived from the parent, so a parent has to be added before its
  // children: '门机' under '门系统' gets level 1 and '门系统 > 门机'.
  function addCategory(title: string, parent?: Category): Category {
    return categories.add({
      title,
      fid: parent?.id ?? '0',
      level: parent ? parent.level + 1 : 0,
      mergeName: parent ? `${parent.mergeName} > ${title}` : title,
      inTime: now(),
    })
  }
  const machine = addCategory('曳引系统')
  const door = addCategory('门系统')
  addCategory('电气控制系统')
  addCategory('曳引机', machine)
  addCategory('制动器', machine)
  const rope = addCategory('钢丝绳', machine)
  addCategory('8毫米钢丝绳（适用于额定速度不超过1.75米每秒的乘客电梯）', rope)
  addCategory('10毫米钢丝绳', rope)
  addCategory('门机', door)
  addCategory('层门门锁', door)

  // Makes 12 rows: three racks with fid '0', each followed by three places that hold the rack's id
  // and start with its name.
  for (const rack of ['A区1号货架', 'A区2号货架', 'B区1号货架']) {
    const { id } = shelves.add({ name: rack, fid: '0' })
    for (const place of ['上层', '中层', '下层']) shelves.add({ name: `${rack}${place}`, fid: id })
  }

  return {
    ...variants('/v6/weixin.storage.goodscode/init', { categoryList: () => categories.rows }),
    '/v6/weixin.storage.config.goodscode/category': ({ data: { __type, id, fid, title } }) => {
      if (__type !== 'del' && !title) refuse('请输入名称')
      // When no row has the id in fid, find gives undefined and the new category lands at the top,
      // with level 0.
      if (__type === 'add')
        addCategory(
          title,
          categories.rows.find((row) => row.id === fid),
        )
      else if (__type === 'edit') categories.edit({ id, title })
      else if (categories.rows.some((row) => row.fid === id)) refuse('请先删除下级分类')
      else categories.remove(id)
    },
    ...variants('/v6/weixin.storage.checkstore/init', { storeShelf: () => shelves.rows }),
  }
}
