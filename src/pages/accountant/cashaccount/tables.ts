import type { AccountFilterName, AccountSummary, BalanceMovement } from '@/api/accountant/cashaccount'
import type { Column } from '@/components/list/ColumnList/useColumns'
import type { FilterPopupItem } from '@/components/list/FilterPopup/filterItems'
import { choiceFilter, dateRangeFilter, moneyRangeFilter, textFilter } from '@/components/list/filters'
import { dayColumn, moneyColumn, textColumn } from '@/features/finance/columns'
import { toYuan } from '@/utils/amounts'

const accountColumn = { name: '账户名称', prop: 'accountName', class: 'text-blue' } as const
const accountFilters = () => [
  textFilter('账户名称', 'accountName'),
  textFilter('账号', 'bankAccount'),
  textFilter('开户行', 'bankName'),
]

const hasFallen = ({ balance }: AccountSummary) => toYuan(balance) < 0

export const summaryColumns: Column<AccountSummary>[] = [
  accountColumn,
  moneyColumn('期初余额', 'balanceStart'),
  moneyColumn('期末余额', 'balanceEnd'),
  textColumn('账号', 'bankAccount'),
  textColumn('开户行', 'bankName'),
  textColumn('地址', 'address'),
  textColumn('电话', 'mobile'),
  dayColumn('日期', 'inTime'),
  {
    name: '增减变化',
    prop: 'balance',
    source: (row) => `${hasFallen(row) ? '' : '+'}${toYuan(row.balance)}`,
    class: (_column, row) => (hasFallen(row) ? 'text-green' : 'text-red'),
  },
]

export const enabled = { id: 0, str: '启用' }

function dayFilter(label: string, prop: AccountFilterName): FilterPopupItem<AccountFilterName> {
  return { type: 'date', label, prop, convert: { timestamp2String: true } }
}

export const summaryFilter = (): FilterPopupItem<AccountFilterName | 'isDisable'>[] => [
  ...accountFilters(),
  dayFilter('期初日期', 'inTime_start'),
  dayFilter('期末日期', 'inTime_end'),
  { ...choiceFilter('状态', 'isDisable', [enabled, { id: 1, str: '禁用' }]), defaultValue: enabled },
]

export const movementColumns: Column<BalanceMovement>[] = [
  accountColumn,
  textColumn('开户行', 'bankName'),
  textColumn('账号', 'bankAccount'),
  {
    ...moneyColumn<BalanceMovement>('余额变动', 'money'),
    class: (_column, { balanceChangeType }) => (balanceChangeType === 'reduce' ? 'text-green' : 'text-red'),
  },
  moneyColumn('账户余额', 'balance'),
  dayColumn('变动日期', 'inTime'),
  textColumn('备注', 'remark'),
]

export const movementFilter = (): FilterPopupItem<AccountFilterName>[] => [
  ...accountFilters(),
  moneyRangeFilter('余额变动', 'money'),
  dateRangeFilter('变动日期', 'inTime'),
]
