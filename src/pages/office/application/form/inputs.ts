/** The control of an amount in yuan */
export const amountInput = {
  type: 'text',
  suffix: '元',
  options: { type: 'precision' },
  precision: { length: 2, zeroIshIsNull: true },
} as const
