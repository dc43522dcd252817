import { textFilter } from '@/components/list/filters'

/** Sent also when it is empty, where the common row leaves it out. */
export const positionFilter = textFilter('电梯位置', 'info.position')
