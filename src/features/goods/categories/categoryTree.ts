import { getFullURL } from '@/utils/helpers/url'

/** The catalogue calls it `title`, the shelves `name`. */
export interface CategoryRecord {
  id: string
  fid?: string | number
  title?: string
  name?: string
  thumbnail?: string
  thumbnailLocal?: string
}

export interface Category {
  id: string
  title: string
}

export interface MainCategory extends Category {
  /** Without one the first two letters of the title are shown. */
  thumbnail?: string
  children: Category[]
}

export interface TreeRules {
  /** The number 0 marks a main category too, not only the text "0". */
  numericTop?: boolean
  /** For main categories without a picture */
  defaultThumbnail?: string
}

/** Two levels of a flat list. What lies deeper, or is listed before its main category, is left out. */
export function categoryTree(records: readonly CategoryRecord[], rules: TreeRules = {}): MainCategory[] {
  const mains = new Map<unknown, MainCategory>()
  for (const { id, fid, title, name, thumbnail, thumbnailLocal } of records) {
    const category = { id, title: title ?? name ?? '' }
    if (fid === '0' || (rules.numericTop && fid === 0)) {
      const picture = thumbnailLocal || getFullURL(thumbnail) || rules.defaultThumbnail
      mains.set(id, { ...category, thumbnail: picture, children: [] })
    } else mains.get(fid)?.children.push(category)
  }
  return [...mains.values()]
}
