// What the company has set up for its orders.
import type { FaultPoint, FaultReason, InspectItem, MaintainItem } from '../../src/api/order/records'
import { idOf } from '../ids'

/** Numbers the rows of all parts through. */
function byParts<Row>(kind: string, parts: Record<string, Row[]>) {
  // Parts are numbered by their place in the object, rows straight on across the parts: after six
  // rows in 机房 and seven in 轿厢, the first of 层站 is number 14. A row put in the middle shifts the
  // ids of those after it.
  return Object.entries(parts)
    .flatMap(([str, rows], place) => rows.map((row) => ({ row, part: { id: idOf(`${kind} parts`, place + 1), str } })))
    .map((entry, place) => ({ ...entry, id: idOf(kind, place + 1) }))
}

export const maintainTypes = ['半月保', '季度保', '半年保', '年度保'].map((title, place) => ({
  id: idOf('maintainTypes', place + 1),
  title,
}))

/**
 * An item with `isable` 0 is marked none instead of done in the sheets of ended orders. `inFull`
 * hands this very array to orders still going on, so a change in place would show in several of
 * them.
 */
export const maintainItems: MaintainItem[] = byParts('maintainItems', {
  机房: [
    ['机房环境', '清洁，门窗完好，照明正常'],
    ['手动紧急操作装置', '齐全，在指定位置'],
    ['驱动主机', '运行时无异常振动和异常声响'],
    ['制动器间隙', '打开时制动衬与制动轮不发生摩擦'],
    ['编码器', '清洁，安装牢固'],
    ['限速器各销轴部位', '润滑，转动灵活，电气开关正常'],
  ],
  轿厢: [
    ['轿顶', '清洁，防护栏安全可靠'],
    ['轿顶检修开关、停止装置', '工作正常'],
    ['导靴上油杯', '吸油毛毡齐全，油量适宜，无泄漏'],
    ['轿厢照明、风扇、应急照明', '工作正常'],
    ['轿内报警装置、对讲系统', '工作正常'],
    ['轿门防撞击保护装置', '功能有效'],
    ['轿厢空调', '制冷正常，排水通畅'],
  ],
  层站: [
    ['层站召唤、层楼显示', '齐全，有效'],
    ['层门地坎', '清洁'],
    ['层门自动关门装置', '正常'],
    ['层门门锁电气触点', '清洁，触点接触良好，接线可靠'],
    ['平层准确度', '符合标准值'],
  ],
  井道底坑: [
    ['对重块及其压板', '对重块无松动，压板紧固'],
    ['井道照明', '齐全，正常'],
    ['底坑环境', '清洁，无渗水、积水，照明正常'],
    ['底坑停止装置', '工作正常'],
  ],
}).map(({ id, part, row: [name, goal] }) => ({ id, part, name, goal, isable: name === '轿厢空调' ? 0 : 1 }))

const pointsOfLevel: Record<string, number> = { A: 15, B: 5, C: 2 }

/**
 * The first character is the level, the rest the name: 'B底坑积水' becomes level B, name 底坑积水, score
 * 5. The findings in `past.ts` point to these rows by place, so a new one belongs at the end.
 */
const defects: InspectItem[] = byParts('inspectItems', {
  机房: ['A制动器动作不可靠', 'B曳引轮轮槽磨损严重', 'B救援说明缺失', 'C机房堆放杂物'],
  轿厢: ['A紧急报警装置失效', 'B应急照明不亮', 'C使用标志过期', 'C按钮破损'],
  层站: ['A层门门锁啮合不足', 'B层门不能自动关闭', 'C地坎有积尘'],
  井道底坑: ['A限速器张紧开关失效', 'B底坑积水', 'C井道照明不全'],
}).map(({ id, part, row }) => ({ id, part, level: row[0], name: row.slice(1), score: pointsOfLevel[row.charAt(0)] }))

/**
 * New inspections take the sheet of the first entry. The second filters finished rows, so its
 * defects keep the ids of the full list.
 */
export const inspectTemplates = [
  { id: idOf('inspectTemplates', 1), name: '日常巡查', remark: '机房、轿厢、层站和井道底坑的全部项目', items: defects },
  {
    id: idOf('inspectTemplates', 2),
    name: '安全专项巡查',
    remark: '只检查直接关系乘客安全的A类项目',
    items: defects.filter(({ level }) => level === 'A'),
  },
]

export const sitePhotoItems = ['机房', '轿顶', '底坑'].map((name, place) => ({
  id: idOf('photoItems', place + 1),
  name,
}))
export const videoItems = [{ id: idOf('videoItems', 1), name: '运行试验' }]

export const faultReasons: FaultReason[] = ['部件老化', '人为损坏', '异物卡阻', '停电或电压不稳', '进水受潮'].map(
  (title, place) => ({ id: idOf('faultReasons', place + 1), title }),
)

/** Flat, each entry after its parent */
export const faultPoints: FaultPoint[] = []

/**
 * The id comes from the length of the list, so a parent has to be added before its children: 门系统
 * is number 1 on level 1, 层门 number 2 on level 2, 门锁触点 number 3 on level 3.
 */
function addFaultPoint(name: string, parent?: FaultPoint): FaultPoint {
  const id = idOf('faultPoints', faultPoints.length + 1)
  const entry = { id, fid: parent?.id ?? '0', level: (parent?.level ?? 0) + 1, name }
  faultPoints.push(entry)
  return entry
}

/** Each fault point as an order records it */
export const chosenFaultPoints = Object.entries<Record<string, string[]>>({
  门系统: { 层门: ['门锁触点', '门滑块', '自闭装置'], 轿门: ['门机皮带', '光幕', '门刀'] },
  控制系统: { 控制柜: ['主板', '变频器', '接触器'], 信号: ['平层感应器', '外呼板'] },
  曳引系统: { 主机: ['制动器', '编码器'], 悬挂: ['钢丝绳', '绳头组合'] },
}).flatMap(([partName, modules]) => {
  const part = addFaultPoint(partName)
  return Object.entries(modules).flatMap(([moduleName, names]) => {
    const module = addFaultPoint(moduleName, part)
    return names.map((name) => {
      // Only this third level can be chosen, so places differ between the two lists: 门机皮带 is at
      // place 3 of `chosenFaultPoints` but is number 7 in `faultPoints`.
      const point = addFaultPoint(name, module)
      return { id: point.id, name, str: `${partName} - ${moduleName} - ${name}`, info: [part, module, point] }
    })
  })
})
