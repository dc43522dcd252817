import { h } from 'vue'
import type { ServiceContact } from '@/api/user/my'
import type { StaffPosition } from '@/api/voiceAssistant'
import { clockTime } from '@/utils/formats'
import { dial } from '@/utils/helpers/url'
import { openResult } from '../results/entry'
import { phoneNumber2Voice } from '../speakable'
import { type Card, found, type Result, red, words } from './card'
import ServiceManager from './ServiceManager.vue'

function phoneNumber({ scope: { staff }, mobile = '' }: Result<{ mobile: string }>): Card {
  return {
    header: [staff, ' 的电话是 ', red(mobile)],
    link: { text: words('给 ', staff, ' 打电话'), icon: 'phone-o', open: () => dial(mobile) },
    spoken: found(' ', staff, '的电话是,', phoneNumber2Voice(mobile)),
  }
}

function position({ scope, gps }: Result<{ gps: StaffPosition }>): Card {
  const time = clockTime(gps?.time)
  const address = gps?.formatted_address
  return {
    header: ['Pello查询到 ', scope.staff, ' 最新一次位置信息在 ', red(time), ' 出现在 ', address, ' 附近'],
    link: { text: '查看地图', open: () => openResult('staffLatestLocation', { gps, scope }) },
    spoken: found(' ', scope.staff, '最新一次位置信息在', time, '出现在', address, ' 附近'),
  }
}

type Service = Result<{ info: ServiceContact }>

function serviceStaff({ info = {} }: Service): Card {
  return {
    header: ['您的专属客服是 ', red(info.name), '，联系方式如下：'],
    body: () => h(ServiceManager, { info }),
    spoken: found(' 您的专属客服是', info.name, '，联系方式如下'),
  }
}

function trainPlan({ info = {} }: Service): Card {
  const spoken = words('这个要问你的服务经理啦，您的专属客服是', info.name, '，联系方式如下')
  return { header: [spoken, '：'], body: () => h(ServiceManager, { info }), spoken }
}

export const peopleCards = {
  staff_make_call: phoneNumber,
  staff_latest_location: position,
  system_service_staff: serviceStaff,
  system_train_plan: trainPlan,
}
