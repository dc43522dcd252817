/*
 * Offers the reminders with their default times and keeps what each member of staff changes about
 * them. A member has no record for a reminder until the first change, which copies the defaults
 * into one; later changes go to that record. `init` sends defaults and own settings side by side,
 * without merging them.
 */
import { PushMessageTypes } from '../../src/utils/enums/push'
import { Collection } from '../collection'
import { type Operations, refuse } from '../operation'
import type { Fields } from '../request'

/**
 * There is at most one per member and type, since a change looks for an existing record before it
 * adds one.
 */
interface Reminder {
  id: string
  /** Whose settings these are */
  staff: string
  /**
   * The id of an entry in `remindType`
   */
  type: string
  settings: Fields
}

const evening = { canPush: 1, canZero: 0, hour: '17', minute: '30' }
/**
 * Differs from the evening in the hour alone: 07:30 instead of 17:30.
 */
const morning = { ...evening, hour: '07', minute: '30' }

const remindType = [
  { id: PushMessageTypes.system_maintain_require_today.id, str: '今日需保养电梯', ...morning },
  { id: PushMessageTypes.system_maintain_require_tomorrow.id, str: '明日需保养电梯', ...evening },
  { id: PushMessageTypes.system_maintain_today.id, str: '今日保养统计', ...evening },
  { id: PushMessageTypes.system_maintain_exceed.id, str: '超期未保电梯', ...morning },
  { id: PushMessageTypes.system_maintain_nextmonth.id, str: '下月需保养电梯', ...morning },
  { id: PushMessageTypes.system_order_today.id, str: '今日未完成工单', ...evening },
  { id: '5fcadf8c1dbdbe1842059387', str: '上班打卡提醒', ...morning },
  { id: PushMessageTypes.user_order_signature_complete.id, str: '物业签字完成', canPush: 1 },
]

/** Which reminders everybody wants, and when. */
export default function reminders(): Operations {
  const chosen = new Collection<Reminder>('reminders')

  return {
    '/weixin/videru.main.my/init': ({ staff }) => ({
      remindType,
      remind: chosen.list({ staff: staff.id }).list.map(({ type, settings }) => ({ id: type, ...settings })),
      pushSwitch: {
        maintainRequireToday: true,
        maintainRequireTomorrow: true,
        maintainToday: true,
        maintainExceed: true,
        maintainNextMonth: false,
      },
    }),
    '/weixin/videru.main.my/jurisdiction': ({ data: { id, type, status, hour, minute }, staff }) => {
      const defaults = remindType.find((one) => one.id === id) ?? refuse('没有这个提醒')
      const own = chosen.list({ staff: staff.id, type: id }).list[0]
      // The defaults are copied because the next step writes into `settings`; without the copy,
      // one member's change would alter them for everybody.
      const { settings } = own ?? chosen.add({ staff: staff.id, type: id, settings: { ...defaults } })
      // With a `type`, one setting changes: 'canPush' with status 0 writes { canPush: 0 }. Without
      // it, the request sets the time.
      Object.assign(settings, type ? { [type]: status } : { hour, minute })
    },
  }
}
