interface Series {
  name: string
  /** One value for each category. A hole draws no column. */
  data: readonly (number | null | undefined)[]
}

export interface ColumnData {
  categories: readonly string[]
  series: readonly Series[]
}

export interface ColumnLooks {
  /** Of the series, in their order */
  colors?: readonly string[]
  /** Columns are narrower only where they wouldn't fit. */
  columnWidth?: number
  /** Of their upper corners */
  radius?: number
  axisTitle?: string
  /** The value axis starts here, or lower if a value needs it. */
  min?: number
}

export interface Slice {
  name: string
  value: number
}

/** Neighbours differ in hue and in brightness. */
const palette = `
  #72CDC6 #0081ff #e54d42 #fbbd08 #6739b6 #39b54a #f37b1d #1d3f72 #e03997 #8dc63f
  #a5673f #9ecbff #9c26b0 #ffd9a0 #07707d #ff9aa2 #5c6f12 #c3a6ff #8f1d1d #b7e4a8
  #55656e #00c2ff #b38600 #f7c6e6 #14532d #d9c8a9 #3d2b8e #b0bec5 #4e2c14`
  .trim()
  .split(/\s+/)

export const colorAt = (place: number, colors: readonly string[] = palette) => colors[place % colors.length]!

/** What a screen reader says in the place of the columns: "一月 期初 3 期末 5，二月 期初 5" */
export function describeColumns({ categories, series }: ColumnData): string {
  const valuesAt = (place: number) =>
    series.flatMap(({ name, data }) => (typeof data[place] === 'number' ? [name, data[place]] : []))
  return categories.map((category, place) => [category, ...valuesAt(place)].join(' ')).join('，')
}
