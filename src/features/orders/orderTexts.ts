/*
 * Names an elevator by its plot and position, skipping a part that is missing.
 */
import type { OrderElevator } from '@/api/order/records'

/** 翠湖花园 - 1幢1单元 */
export function elevatorTitle(elevator?: Pick<OrderElevator, 'plot' | 'info'>, separator = ' - '): string {
  return [elevator?.plot?.str, elevator?.info?.position].filter(Boolean).join(separator)
}
