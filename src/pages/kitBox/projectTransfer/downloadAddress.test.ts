import { expect, test } from 'vitest'
import { downloadAddress } from './downloadAddress'

test.each([
  ['/files/1.pdf', 'A&B #2', '/files/1.pdf?name=A%26B%20%232'],
  ['/files/1.pdf?sign=x', 'plan', '/files/1.pdf?sign=x&name=plan'],
  [undefined, 'plan', undefined],
])('%s is downloaded under the whole name %s', (url, name, address) => {
  expect(downloadAddress({ id: '1', url, name, extension: 'pdf' })).toBe(address)
})
