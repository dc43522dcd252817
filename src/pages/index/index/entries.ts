import type { PagePath } from '@/config/pages'

interface Entry {
  title: string
  description: string
  color: string
  icon: string
  page: PagePath
}

/** The cards of the business areas by the names that the server gives them. */
export const IndexEntries = new Map<string, Entry>([
  [
    'videru',
    {
      title: '维保',
      description: '效率高 工作好',
      color: '#b85008',
      icon: 'icon-baoxiuguanli1',
      page: 'pages/index/index/pages/videruEntry',
    },
  ],
  [
    'storage',
    {
      title: '库房',
      description: '拿件快 利润准',
      color: '#087886',
      icon: 'icon-huanjianchuku',
      page: 'pages/index/index/pages/storageEntry',
    },
  ],
  [
    'oa',
    {
      title: '办公',
      description: '协作顺 保障稳',
      color: '#1565d8',
      icon: 'icon-daiqiangongdan1',
      page: 'pages/index/index/pages/oaEntry',
    },
  ],
  [
    'accountant',
    {
      title: '资金',
      description: '账目清 核算准',
      color: '#5c6f12',
      icon: 'icon-gongzitiao1',
      page: 'pages/index/index/pages/accountantEntry',
    },
  ],
  [
    'saleService',
    {
      title: '销售',
      description: '跟进准 业务稳',
      color: 'linear-gradient(135deg, #5b3fc4, #a03aa8)',
      icon: 'icon-kehuguanli1',
      page: 'pages/index/index/pages/saleServiceEntry',
    },
  ],
  [
    'installService',
    {
      title: '安装',
      description: '质量优 节点准',
      color: '#80512f',
      icon: 'icon-gongchengjinhang',
      page: 'pages/index/index/pages/installServiceEntry',
    },
  ],
])
