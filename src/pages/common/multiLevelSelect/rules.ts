/*
 * Decides which actions an entry offers. resolveRules completes the opener's partial rules, with
 * only selecting on by default, and allowedActions filters the known actions by them, in the order
 * of the enum.
 */
import type { LevelRow, LevelRules, MultiLevelSelectConfig } from '@/features/common/multiLevelSelect'
import { type MultiLevelSelectAction, MultiLevelSelectActions } from '@/utils/enums/common/multiLevelSelect'
import { EnumValues } from '@/utils/enums/EnumMaker'
import { getDefaultValue } from '@/utils/helpers/value'
import type { LevelNode } from './levels'

const never = { enabled: false, rootEnabled: false }
const always = { enabled: true, rootEnabled: true }

/** Lays the opener's rules over the usual ones. Whether entries of the top level may be added is settled here. */
export function resolveRules(given: MultiLevelSelectConfig['allow'] = {}): LevelRules<LevelRow> {
  return {
    add: { ...never, ...given.add, rootEnabled: getDefaultValue(given.add?.rootEnabled ?? false) },
    edit: { ...never, ...given.edit },
    delete: { ...never, ...given.delete },
    select: { ...always, ...given.select },
  }
}

export function allowedActions(rules: LevelRules<LevelRow>, node: LevelNode): MultiLevelSelectAction[] {
  return MultiLevelSelectActions[EnumValues].filter((action) => {
    // What is added to an entry stands below it, so even on a top entry adding follows `enabled`.
    // The other actions touch the entry itself and follow `rootEnabled` there.
    const isBelowTop = node.parent || action === MultiLevelSelectActions.add
    const permission = isBelowTop ? rules[action].enabled : rules[action].rootEnabled
    return typeof permission === 'function' ? permission(node, action) : permission
  })
}
