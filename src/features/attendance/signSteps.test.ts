import { expect, test } from 'vitest'
import { signSteps } from './signSteps'

const at = (time: string) => new Date(`2026-06-02T${time}`).getTime() / 1000

test("today's attendance, judged at the time when it was loaded", () => {
  const log = [
    { time: at('08:21'), configTime: at('08:30'), isNormal: true },
    { time: at('11:38'), configTime: at('12:00'), isNormal: false, status: '早退' },
    { configTime: at('13:30') },
    { configTime: at('17:30') },
  ]
  expect(signSteps(log, at('14:00')).map(({ time, label }) => `${time} ${label}`)).toEqual([
    '08:21 上班打卡',
    '11:38 下班早退',
    '13:30 上班缺卡',
    '17:30 下班',
  ])
  expect(signSteps(undefined, 0)).toEqual([])
})
