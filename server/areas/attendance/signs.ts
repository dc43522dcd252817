/*
 * Serves the signing in and out of the staff, and the rules behind it. A rule gives a person's
 * sign class for a date, the class gives the times to sign at, and the signs themselves are kept
 * by date and by the place of their time in that class. Preparing the page and submitting a sign
 * both go through dayOf, so a sign is accepted only for a time that the page can show.
 */
import { attendanceOf } from '../../attendance'
import { signRulesOf } from '../../attendance/rules'
import { now, timeOf, timeOn } from '../../clock'
import type { Company } from '../../company'
import { type Operations, refuse } from '../../operation'
import type { Staff } from '../../people'
import type { Fields } from '../../request'
import { store } from '../../uploads'
import { onPanel } from '../panels'

export default function signs(company: Company): Operations {
  const { rules, classes, ruleOf, classOn } = signRulesOf(company)
  const { signsOn, daysOf } = attendanceOf(company)

  // Null when no class applies on the date. Otherwise the log has one entry for each sign time,
  // with time 0 where nobody has signed yet: two sign times and only the first one signed give the
  // real sign and then { time: 0 }.
  function dayOf(staff: Staff, date: number) {
    const signConfig = ruleOf(staff)
    const signClass = classOn(signConfig, date)
    if (!signClass) return null
    const log = signClass.signTime.map((_, index) => signsOn(staff, date)[index] ?? { time: 0 })
    return { date, signClass, signConfig, log }
  }

  return {
    '/weixin/videru.office.sign/prepare': ({ data: { date }, staff }) => ({
      yesterday: date < timeOf('00:00') ? null : dayOf(staff, date - 86400),
      today: dayOf(staff, date),
      tomorrow: date < timeOf('00:00') ? null : dayOf(staff, date + 86400),
    }),

    '/weixin/videru.office.sign/submit': ({ data, files, staff }) => {
      const [date, index] = [Number(data.date), Number(data.index)]
      const day = dayOf(staff, date)
      // Covers a day without a class as well as an index outside its times.
      if (!day?.log[index]) refuse('没有这个打卡时间')
      const images = [...JSON.parse(data.images ?? '[]'), ...files.map(store)]
      const { remarkMust, photoNumber = 0 } = day.signConfig?.signLimit ?? {}
      if (remarkMust && !data.remark) refuse('请填写备注')
      // Pictures kept from before count together with the new files, so one kept and one uploaded
      // meet a demand for two.
      if (images.length < photoNumber) refuse(`请上传${photoNumber}张照片`)

      // A sign that is changed keeps its time, and its remark unless one is sent.
      const earlier = signsOn(staff, date)[index]
      const gps = JSON.parse(data.gps ?? refuse('缺少位置'))
      // The new sign replaces the old one whole, so the earlier one has to be read before this. It
      // is written into the list that signsOn hands out, which is where dayOf looks for it.
      signsOn(staff, date)[index] = {
        time: earlier?.time ?? now(),
        gps,
        remark: data.remark ?? earlier?.remark,
        images,
      }
    },

    '/weixin/videru.office.signconfig/getList': ({ data }) => ({ list: rules.list(data).list }),
    '/weixin/videru.office.signconfig/getInfo': ({ data }) => rules.find(data.id),
    '/weixin/videru.office.signconfig/getSignClassList': ({ data }) => classes.list(data),
    '/weixin/videru.office.signconfig/edit': ({ data, staff }) => {
      if (!staff.isManager) refuse('权限不足，操作失败', 403)
      if (!data.name) refuse('请填写规则名称')
      rules.edit({
        ...data,
        specialDays: data.specialDays.map((day: Fields) => ({ ...day, setDay: timeOn(day.setDay) })),
      })
    },

    ...onPanel('oa', (staff) => ({
      sign: { log: daysOf(staff, timeOf('00:00'))[0]?.log, signConfig: ruleOf(staff) },
    })),
  }
}
