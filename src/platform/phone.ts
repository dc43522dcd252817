import { openURL } from './links'

export function dial(number: string): void {
  if (number) openURL(`tel:${number}`)
}
