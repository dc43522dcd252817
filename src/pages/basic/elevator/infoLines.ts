/*
 * Tables of label and property path, one for each section of the page, typed for the component
 * that draws record lines. Small builders supply the parts that repeat: a fallback text, the day
 * parser, and the settings of optional technical values. Apart from the parsers, the only logic is
 * insuranceOf, which picks the one record that insuranceLines is then read from.
 */
import type { ElevatorInsurance, ElevatorRecord, ElevatorTechnicalData } from '@/api/basic/elevator'
import type { Reference } from '@/api/createAPI'
import type { LineField } from '@/components/record/RecordLines.vue'
import { elevatorLines } from '@/features/elevators/tables'
import { day, unlessZero } from '@/utils/formats'

// What the information page shows of an elevator.

const line = <Prop extends string>(name: string, prop: Prop) => ({ name, prop, empty: '暂无' })
const dayLine = <Prop extends string>(name: string, prop: Prop) => ({ ...line(name, prop), parser: day })

/**
 * The shared staff line is spread first, so the name after it replaces its label and the rest
 * stays. The run count falls back to '0' instead of the usual text.
 */
export const usageLines: LineField<ElevatorRecord>[] = [
  { name: '使用单位:', prop: 'wygroup.str' },
  { name: '使用地点:', prop: 'plot.str' },
  { name: '维保公司:', prop: 'clientgroup.str' },
  { name: '使用单位内部编号:', prop: 'info.position' },
  { ...elevatorLines.staff, name: '负责人:' },
  line('使用证编号:', 'info.useNumber'),
  line('救援编号:', 'info.saveCode'),
  line('注册代码:', 'info.regNumber'),
  line('电梯品类:', 'info.classA.str'),
  line('制造单位:', 'info.make'),
  line('安装单位:', 'info.construct'),
  line('改造单位:', 'info.reformUnit'),
  line('重大修理单位:', 'info.repairUnit'),
  line('电梯型号:', 'info.model'),
  line('改造后型号:', 'info.reformModel'),
  line('产品编号:', 'info.factoryNumber'),
  line('注册单位:', 'info.regUnit'),
  { name: '运行次数:', prop: 'info.runCount', empty: '0' },
]

export const careLines: LineField<ElevatorRecord>[] = [
  { name: '电梯状态:', prop: 'status' },
  line('保养间隔:', 'contract.space'),
  dayLine('最后保养:', 'lastMaintain.time'),
  dayLine('下次保养:', 'nextMaintain'),
  dayLine('最后维修:', 'lastRepair.time'),
  dayLine('合同到期时间:', 'contract.endDate'),
]

/**
 * The model and the factory number also stand in usageLines, the latter under another label, so a
 * changed path has to be changed in both tables.
 */
export const machineLines: LineField<ElevatorRecord>[] = [
  line('电梯品牌:', 'info.brand.str'),
  line('电梯类型:', 'info.type.str'),
  line('电梯型号:', 'info.model'),
  dayLine('制造日期:', 'info.makeDate'),
  dayLine('校验日期:', 'info.checkDate'),
  line('出厂编号:', 'info.factoryNumber'),
  line('载重:', 'info.load'),
  line('层站数:', 'info.layers'),
  { name: '监督检验日期:', prop: 'check.qualifyDate' },
  dayLine('检验日期:', 'check.testDate'),
  dayLine('下次检验日期:', 'check.nextTestdate'),
  dayLine('检测日期:', 'check.selfTestDate'),
  dayLine('下次检测日期:', 'check.nextSelfTestDate'),
  dayLine('限速器下次校验日期:', 'info.speedLimiter'),
]

export const insuranceLines: LineField<ElevatorInsurance>[] = [
  line('保险单号:', 'code'),
  dayLine('投保日期:', 'startTime'),
  dayLine('保险到期日期:', 'endTime'),
  line('保险备注:', 'remark'),
]

/** The insurance in force */
export function insuranceOf({ elevatorSafeBox, elevatorSafe }: ElevatorRecord): ElevatorInsurance {
  // The last entry of the list wins: [a, b] gives b. An empty list yields undefined just as a
  // missing one does, so both fall back to the single record and then to an empty object.
  return elevatorSafeBox?.at(-1) ?? elevatorSafe ?? {}
}

/** Each kind of elevator has only some of them. */
const detail = <Prop extends string>(name: string, prop: Prop) => ({ name, prop, parser: unlessZero, ifSet: true })

/** One that is set may lack its name. */
const choice = <Prop extends string>(name: string, prop: Prop) => ({
  ...detail(name, prop),
  // Replaces the parser of detail. An unset choice is passed on as it is, so it still counts as
  // unset, while { id: '3' } without a str reads 暂无.
  parser: (chosen?: Partial<Reference>) => chosen && (chosen.str || '暂无'),
})

/**
 * Values that are references go through choice, because their text sits in str. Plain values go
 * through detail.
 */
export const technicalLines: LineField<ElevatorTechnicalData>[] = [
  choice('驱动方式:', 'driveMode'),
  detail('额定载重量:', 'load'),
  detail('额定程度:', 'speed'),
  detail('层站门数:', 'layers'),
  choice('控制方式:', 'controlMode'),
  choice('缓冲器型式:', 'bufferType'),
  choice('安全钳型式:', 'safeType'),
  detail('油缸方式:', 'cylinderNumber'),
  detail('顶升型式:', 'jackingType'),
  detail('油缸型式:', 'cyclinderType'),
  detail('倾斜角:', 'angle'),
  detail('名义速度:', 'nameSpeed'),
  detail('提升高度:', 'height'),
  detail('名义宽度:', 'width'),
  detail('主机功率:', 'transit'),
  detail('使用区长度:', 'length'),
]
