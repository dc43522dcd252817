import { EnumMaker } from '../EnumMaker'

/** Where the handing over of a project stands. */
export const ProjectTransferStatus = EnumMaker([
  ['pending', { id: '5f2cab2f1dbdbe0f4b7d0363', str: '移交中', class: 'bg-blue' }],
  ['received', { id: '5f2cab5a1dbdbe533d358392', str: '已接收', class: 'bg-green' }],
  ['refused', { id: '5f2cab6e1dbdbe38194136e3', str: '已拒绝', class: 'bg-red' }],
])
