import { dataOf } from '@/api/createAPI'
import { detail, type WorkLogRecord } from '@/api/work/log'
import { day } from '@/utils/formats'

/** The server refuses a day that has no log. That is an answer; a call that got lost tells nothing about the day. */
export async function findLog(time: number, staffId?: string): Promise<{ isAnswered: boolean; log?: WorkLogRecord }> {
  const result = await detail({ id: staffId, time: day(time) })
  return { isAnswered: result.statusCode === 200 && result.response.code !== undefined, log: dataOf(result) }
}
