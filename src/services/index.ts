import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { DevicePermissionGrantedService, type GrantedPermissions } from './devicePermissionGranted'
import { type Geolocation, GeolocationService } from './geolocation'
import { type ReportedLocation, ReportGeoLocationService } from './reportGeoLocation'
import { ServiceHelper } from './ServiceHelper'
import type { Clock, TimeChanges } from './serviceStore'
import { TimeService } from './time'
import { TimeChangesService } from './timeChanges'

interface ServiceStates {
  time: Partial<Clock>
  timeChanges: TimeChanges
  devicePermissionGranted: GrantedPermissions
  geolocation: Geolocation
  reportGeoLocation: ReportedLocation
}

interface ServiceRequest {
  name: keyof ServiceStates
  args?: { interval?: number }
}

/** Runs the background services and shows their state to everybody else. */
export const useServiceStore = defineStore(ServiceHelper.prefix, () => {
  const services = {
    time: new TimeService('time'),
    timeChanges: new TimeChangesService('timeChanges'),
    devicePermissionGranted: new DevicePermissionGrantedService('devicePermissionGranted'),
    geolocation: new GeolocationService('geolocation'),
    reportGeoLocation: new ReportGeoLocationService('reportGeoLocation'),
  }
  const states = shallowReactive<ServiceStates>({
    time: {},
    timeChanges: {},
    devicePermissionGranted: {},
    geolocation: {},
    reportGeoLocation: {},
  })

  function initialize(): void {
    const store = useServiceStore()
    for (const service of Object.values(services)) {
      service.attach((state: object) => Object.assign(states, { [service.name]: state }), store)
      if (service.autoStart) service.start()
    }
  }

  function startService({ name, args }: ServiceRequest): void {
    if (services[name].attached) services[name].start(args)
  }

  function stopService({ name }: ServiceRequest): void {
    if (services[name].attached) services[name].stop()
  }

  return {
    ...toRefs(states),
    'timeChanges.minutes': computed(() => states.timeChanges.minutes?.unix),
    'timeChanges.hours': computed(() => states.timeChanges.hours?.unix),
    'timeChanges.date': computed(() => states.timeChanges.date?.unix),
    'devicePermissionGranted.geolocation': computed(() => states.devicePermissionGranted.geolocation),
    'devicePermissionGranted.camera': computed(() => states.devicePermissionGranted.camera),
    'devicePermissionGranted.microphone': computed(() => states.devicePermissionGranted.microphone),
    'geolocation.latest': computed(() => states.geolocation.latest),
    'geolocation.running': computed(() => states.geolocation.running),
    initialize,
    startService,
    stopService,
  }
})
