import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { FigureFilter } from '@/api/office/sign'
import '@/utils/helpers/date'
import { figureEntries } from './entries'

const at = (time: string) => dayjs(`2026-06-02 ${time}`).unix()
const day = {
  date: at('00:00'),
  invalidDays: { total: 0.5 },
  log: [
    { status: '正常', isNormal: true, time: at('08:21'), configTime: at('08:30') },
    { status: '外勤', isNormal: true, time: at('12:01'), configTime: at('12:00') },
    { status: '二级迟到', isNormal: false, time: at('13:50'), configTime: at('13:30') },
    { status: '缺卡', isNormal: false, time: 0, configTime: at('17:30') },
  ],
}

test.each<[FigureFilter, string[]]>([
  [{ dateType: 'date', type: 'late' }, [' 08:21:00(上班) 正常 signed', ' 12:01:00(下班) 外勤 signed']],
  [{ dateType: 'month', type: 'late' }, [' 13:50:00(上班) 二级 signed', ' 17:30:00(下班) 缺卡 struck']],
  [{ dateType: 'month', type: 'invalid' }, ['(缺勤0.5天) 缺卡 struck']],
])('the entries behind %j', (filter, expected) => {
  const entries = figureEntries([day], filter, at('13:00'))
  expect(entries.map(({ text, tag, sign }) => `${text} ${tag?.str} ${sign ? 'signed' : 'struck'}`)).toEqual(
    expected.map((line) => `2026-06-02 周二${line}`),
  )
})
