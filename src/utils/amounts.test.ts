import { expect, test } from 'vitest'
import * as amounts from './amounts'

test.each<[keyof typeof amounts, given: unknown[], result: unknown]>([
  ['toFen', [0.29], 29],
  ['toFen', ['9.95'], 995],
  ['toFen', [1.005], 101],
  ['toFen', [undefined], 0],
  ['toYuan', ['1250'], 12.5],
  ['toYuan', [1234.5], 12.35],
  ['toYuan', ['****'], 0],
  ['parseStorageNumber', [null], 0],
  ['parseStorageNumber', ['-15'], -1.5],
  ['toStorageNumber', ['2.5'], 25],
  ['toStorageNumber', [0.07], 0.7],
  ['parseStoragePrice', [undefined], '0.0'],
  ['parseStoragePrice', ['12.50'], '12.50'],
  ['guardedPrice', [1250, true, '￥'], '￥12.50'],
  ['guardedPrice', [1250, false, '￥'], '****'],
  ['guardedPrice', [1250, undefined], '****'],
  ['sum', [[0.1, '0.2', null, '', '****']], 0.3],
  ['sum', [[100.1, -100]], 0.1],
  ['sum', [[98765432109.87, 0.14]], 98765432110.01],
  ['sum', [[]], 0],
  ['multiply', [1.15, 0.7], 0.81],
  ['multiply', ['4.35', 100], 435],
  ['multiply', [1255, 0.3, 0], 377],
  ['multiply', [undefined, 3], 0],
  ['divide', [0.35, 10], 0.04],
  ['divide', [4.02, 0.8], 5.03],
  ['divide', [10, 3], 3.33],
  ['divide', [10, ''], 0],
])('%s of %j is %j', (name, given, result) => {
  const compute: unknown = Reflect.get(amounts, name)
  expect((compute as (...given: unknown[]) => unknown)(...given)).toBe(result)
})
