import type { LinkedDocument, LinkedDocuments } from '@/api/order/records'
import type { PagePath } from '@/config/pages'
import { parseStorageNumber } from '@/utils/amounts'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageApplysheetStatus } from '@/utils/enums/storage/applysheet'
import { StorageOffersheetStatus } from '@/utils/enums/storage/offersheet'
import { StorageProcurementsheetStatus } from '@/utils/enums/storage/procurementsheet'

interface Kind {
  list: keyof LinkedDocuments
  page: PagePath
  action: string
  describe?(document: LinkedDocument): string | undefined
  tag?(document: LinkedDocument): Tag | undefined
}

/** The storage documents that can be linked to an order, and how each is told. */
export const documentKinds: Kind[] = [
  {
    list: 'offersheetList',
    page: 'pages/storage/offersheet/info',
    action: '提交了报价',
    tag: ({ status }) => getEnumById(StorageOffersheetStatus, status?.id),
  },
  {
    list: 'applysheetList',
    page: 'pages/storage/applysheet/info',
    action: '申请了',
    describe: ({ goodsCodeList = [], totalNumber }) =>
      `${goodsCodeList.length} 种物料，总数 ${parseStorageNumber(totalNumber)}`,
    tag: ({ status }) => getEnumById(StorageApplysheetStatus, status?.id),
  },
  {
    list: 'procurementsheetList',
    page: 'pages/storage/procurementsheet/info',
    action: '提交了采购申请',
    tag: ({ status }) => getEnumById(StorageProcurementsheetStatus, status?.id),
  },
  {
    list: 'instoreList',
    page: 'pages/storage/instore/infoInstore',
    action: '入库到',
    describe: ({ store }) => store?.str,
  },
  {
    list: 'outstoreList',
    page: 'pages/storage/outstore/infoOutstore',
    action: '出库给',
    describe: ({ to }) => to?.str,
    tag: ({ confirm }) => (confirm ? { str: '已确认', class: 'green' } : { str: '待确认', class: 'yellow' }),
  },
  {
    list: 'deliveryList',
    page: 'pages/storage/delivery/infoDelivery',
    action: '流转到',
    describe: ({ project }) => project?.str,
  },
]
