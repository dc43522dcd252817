/*
 * Defines the templates for sales tracks and installations. Track templates are built once, when
 * the module loads, and shared by the tracks that use them. Installation plans are bare names,
 * from which `stagesOf` builds new stages with new ids at each call, so that one item's progress
 * doesn't show in another.
 */
import type { InstallStage } from '../../src/api/installService/project'
import { idOf } from '../ids'

/**
 * One counter serves stages, options, document types and nodes alike, so an id depends on how many
 * parts were made before it.
 */
let made = 0
const titled = (title: string) => ({ id: idOf('templateParts', ++made), title })

/**
 * Documents are required as soon as types are given, unless the caller passes 0. Ids go to the
 * stage, its options, then its types: the first stage below takes 1 and its options 2 to 4.
 */
function trackStage(title: string, options: string[], types: string[] = [], isMust = types.length ? 1 : 0) {
  return { ...titled(title), childrenList: options.map(titled), doc: { isMust, config: types.map(titled) } }
}

export const trackTemplates = [
  {
    id: idOf('trackTemplates', 1),
    name: '新梯销售',
    stage: [
      trackStage('初步接洽', ['了解需求', '确认决策人', '现场勘察']),
      trackStage('方案报价', ['确定梯型', '提交方案', '提交报价'], ['技术方案', '报价单']),
      trackStage('招标投标', ['购买标书', '缴纳保证金', '递交标书'], ['投标文件']),
      trackStage('商务谈判', ['确定价格', '确定付款方式']),
      trackStage('签订合同', ['合同评审', '双方盖章'], ['合同扫描件']),
    ],
  },
  {
    id: idOf('trackTemplates', 2),
    name: '旧楼加装',
    stage: [
      trackStage('意见征询', ['业主座谈', '分摊方案'], ['征询表'], 0),
      trackStage('规划公示', ['管线勘察', '方案公示'], ['公示照片']),
      trackStage('签约', ['签订合同']),
    ],
  },
]

/** Stages, their nodes, and the options of those */
type Plan = Record<string, Record<string, string[]>>

/**
 * The order of the keys is the order of stages and nodes, and the first plan is the one with id 1.
 */
const plans: Record<string, Plan> = {
  直梯安装: {
    进场: { 井道复核: ['测量井道', '核对图纸'], 开箱验货: ['清点部件', '核对合格证'] },
    机械安装: {
      导轨: ['放样', '安装支架', '校正导轨'],
      曳引机: ['就位', '挂钢丝绳'],
      轿厢与层门: ['拼装轿厢', '安装层门'],
    },
    调试: { 运行调试: ['慢车调试', '快车调试'] },
    验收: { 监督检验: ['厂检', '报检', '领取使用标志'] },
  },
  扶梯安装: {
    吊装: { 桁架: ['吊装就位', '调整水平'] },
    调试验收: { 试运行: ['安装梯级', '空载试运行', '监督检验'] },
  },
}

export const installTemplates = Object.keys(plans).map((name, index) => ({
  id: idOf('installTemplates', index + 1),
  name,
}))

export const named = (name: string) => ({ id: idOf('templateParts', ++made), name })

/** Each item works through a copy of its own. */
export function stagesOf(templateName: string): InstallStage[] {
  // An unknown name gives an empty list instead of an error.
  return Object.entries(plans[templateName] ?? {}).map(([title, nodes]) => ({
    ...titled(title),
    item: Object.entries(nodes).map(([name, options]) => ({ ...named(name), option: options.map(named) })),
  }))
}
