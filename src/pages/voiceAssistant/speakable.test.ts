import { expect, test } from 'vitest'
import { digit2Voice, normalizeVoiceText, phoneNumber2Voice } from './speakable'

test.each([
  [12.5, '12元5角'],
  [100, '100元'],
  [0.05, '5分'],
  [0.5, '5角'],
  [7.006, '7元01分'],
  [1.005, '1元01分'],
  [-8.8, '负8元8角'],
  [-0.001, '0元'],
  [null, '0元'],
  ['****', '0元'],
])('%s yuan are read as %s', (amount, text) => expect(digit2Voice(amount)).toBe(text))

test.each([
  ['12345678901', false, '幺二三，四五六七，八九零幺'],
  ['12345678901', true, '幺二三四五六七八九零幺'],
  ['000-12345678', false, '零零零，幺二三四，五六七八'],
  ['1234567', false, '幺二三，四五六七'],
  ['1234567890', false, '幺二三四五六七八九零'],
  ['123-456-7890', false, '幺二三，四五六，，七八九零'],
  ['021-', false, '零二幺，'],
  [undefined, false, ''],
])('the number %s (plain: %s) is read as %s', (number, plain, text) =>
  expect(phoneNumber2Voice(number, plain)).toBe(text),
)

test('every "#" is read as 号', () => expect(normalizeVoiceText('3#楼2#梯')).toBe('3号楼2号梯'))
