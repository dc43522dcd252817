/*
 * Adds, renames and removes the categories and labels of the goods catalogue. Removal takes the
 * goods into account: a category in use is refused, while a label is taken off the goods that
 * carry it.
 */
import type { Company } from '../../company'
import { type Operations, refuse, variants } from '../../operation'
import type { Fields } from '../../request'
import { catalogueOf } from '../../stock/catalogue'

/**
 * An empty title is refused as well as a missing one.
 */
const titleOf = ({ title }: Fields): string => title || refuse('请输入名称')

/** The upkeep of the categories and labels of goods. */
export default function goodsConfig(company: Company): Operations {
  const { categories, labels, goods, addCategory } = catalogueOf(company)

  function removeCategory(id: string): void {
    // Both checks come before the removal, so no subcategory or goods record is left pointing at a
    // category that is gone.
    if (categories.rows.some(({ fid }) => fid === id)) refuse('请先删除下级分类')
    if (goods.rows.some(({ category }) => category.id === id)) refuse('该分类下还有物料')
    categories.remove(id)
  }

  function removeLabel(id: string): void {
    labels.remove(id)
    // Goods hold their own label entries, so removing the label from its collection would not
    // clear them.
    for (const one of goods.rows) one.label = one.label.filter((label) => label.id !== id)
  }

  return {
    ...variants('/v6/weixin.storage.config.goodscode/category', {
      // The fid '0' means the top level and must not be looked up as a category.
      add: ({ data }) => void addCategory(titleOf(data), data.fid === '0' ? undefined : categories.find(data.fid)),
      edit: ({ data }) => void categories.edit({ id: data.id, title: titleOf(data) }),
      del: ({ data }) => removeCategory(data.id),
    }),
    ...variants('/v6/weixin.storage.config.goodscode/label', {
      add: ({ data }) => void labels.add({ title: titleOf(data) }),
      edit: ({ data }) => void labels.edit({ id: data.id, title: titleOf(data) }),
      del: ({ data }) => removeLabel(data.id),
    }),
  }
}
