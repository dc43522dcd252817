import { EnumMaker } from '@/utils/enums/EnumMaker'

/** `custom` leaves the grid to the owner's class, `oneByOne` has four columns, `grid` fits them to the number of tiles. */
export const ImageListViewMode = EnumMaker(['custom', 'oneByOne', 'grid'])
export type ImageListViewMode = 'custom' | 'oneByOne' | 'grid'
