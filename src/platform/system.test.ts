import { expect, test } from 'vitest'
import { readUserAgent } from './system'

test.each([
  ['Mozilla/5.0 (Linux; Android 8.1.0) AppleWebKit/537.36 Chrome/62.0 Mobile', 5, 'android', '8.1.0'],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 15_4_1 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148', 5, 'ios', '15.4.1'],
  [
    'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/16.2 Safari/605.1.15',
    5,
    'ios',
    '16.2',
  ],
  [
    'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/16.2 Safari/605.1.15',
    0,
    'macos',
    '10.15.7',
  ],
  ['Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/120.0', 10, 'windows', '10.0'],
  ['Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/120.0', 0, 'linux', ''],
  ['Mozilla/5.0 (Unheard of)', 0, '', ''],
])('%s with %i touch points', (agent, touchPoints, name, version) => {
  expect(readUserAgent(agent, touchPoints)).toEqual({ name, version })
})
