/*
 * Puts an approval configuration into numbered Chinese sentences for one side of the flow.
 * `describeRules` has `buildFlowLevels` resolve the steps of both rules, and gathers the
 * conditions as pairs of title and text. `numbered` comes last, so optional lines leave no gaps in
 * the count, and an empty text reads 无.
 */
import type {
  OfficeApplicationFlowConfig as FlowConfig,
  FlowRange,
  FlowRuleName,
  FlowSide,
} from '@/api/office/applicationRecords'
import type { FormKind } from '@/features/approvals/applicationSummary'
import type { Tag } from '@/utils/enums/colors'
import { inYuan, nameOf } from '@/utils/formats'
import { isEmptyInput } from '@/utils/helpers/common'
import { buildFlowLevels } from './flowLevels'

type Line = [title: string, text: string]

const numbered = (lines: Line[]) => lines.map(([title, text], place) => `${place + 1}、${title}：${text || '无'}；`)

function rangeText({ min, max }: FlowRange = {}, show: (bound: number | string) => string): string {
  // With both bounds zero or missing there is no range. A single zero is kept: 0 and 900 give '0 元
  // ~ 9 元'.
  if (!Number(min) && !Number(max)) return ''
  return [min, max].map((bound) => (isEmptyInput(bound) ? '' : show(bound))).join(' ~ ')
}

/** Both rules of one side in words. */
export function describeRules(config: FlowConfig | undefined, side: FlowSide, kind?: FormKind) {
  const rules = config?.info?.[side]

  function describe(name: FlowRuleName) {
    const switchedOff: Tag | undefined = rules?.[name]?.isEnable ? undefined : { str: '未开启', class: 'gray' }
    // The rule in force is tagged so even if it isn't enabled.
    const tag: Tag | undefined = config?.[`${side}Type`] === name ? { str: '生效', class: 'green' } : switchedOff
    return {
      tag,
      steps: numbered(buildFlowLevels(config, side, name).map(({ title, staff }) => [title, nameOf(staff)])),
    }
  }

  const { staff, staffTeam, configType, money, day } = rules?.condition ?? {}
  const ranges: Line[] = [
    ['发起人', nameOf(staff)],
    ['发起部门', nameOf(staffTeam)],
  ]
  const typeLevel = config?.[`${side}TypeLevel`]
  // An empty level, or one of 3 and above, leaves this line out.
  if (!isEmptyInput(typeLevel) && typeLevel < 3) ranges.push(['审批类型', nameOf(configType)])
  if (kind === 'cash') ranges.push(['审批金额', rangeText(money, inYuan)])
  if (kind === 'sign') ranges.push(['天数', rangeText(day, (days) => `${days} 天`)])

  return { simple: describe('simple'), condition: describe('condition'), ranges: numbered(ranges) }
}
