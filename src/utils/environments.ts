import type { PagePath } from '@/config/pages'
import { settings } from '@/config/settings'
import { system } from '@/platform/system'
import { EnumKeys } from './enums/EnumMaker'
import { PlatformTypes } from './enums/frame'

/** One flag per name. Written as text, for instance into a header, the whole reads as `text`. */
function makeFlags<Name extends string>(names: readonly Name[], active: string | undefined, text: string) {
  const flags = Object.fromEntries(names.map((name) => [name, name === active])) as Record<Name, boolean>
  Object.defineProperty(flags, 'toString', { value: () => text })
  return Object.freeze(flags)
}

const platformNames = PlatformTypes[EnumKeys]
const platformFolder = settings.platform.toLowerCase()

export const Platform = makeFlags(
  platformNames,
  platformNames.find((name) => PlatformTypes[name] === settings.platform),
  settings.platform,
)
export const PlatformTemplateClass = `platform-${platformFolder}`

export const Device = makeFlags(['android', 'ios', 'windows', 'macos', 'linux'], system.osName, system.osName)
export const DeviceTemplateClass = `device-${system.osName}`
export const DeviceVersion = system.osVersion

/** What only some devices have. */
export const DeviceUniqueCapability: { readonly iOSWithOutPhysicalHomeButton?: boolean } =
  Platform.APP && Device.ios ? { iOSWithOutPhysicalHomeButton: system.safeAreaBottom > 0 } : {}
export const DeviceUniqueCapabilityTemplateClassObject = Object.fromEntries(
  Object.entries(DeviceUniqueCapability).map(([name, value]) => [`deviceUniqueCapability-${name}`, value]),
)

export const Version = system.appVersion

const { name, protocol, hostname, port, dev } = settings.channel
// Always a full address: a path of the server must never be read as another host's.
const origin = hostname ? new URL(`${protocol}://${hostname}:${port}`).origin : location.origin

export const ChannelMetadata = { name, server: { protocol, hostname, port, origin }, dev } as const
/** What a release channel adds to the app. */
export const ChannelFunctions: {
  /** Answers true when an update takes the place of the app. If it is given up, `goOn` starts the app after all. */
  autoUpdate?(silent: boolean, goOn: () => unknown): Promise<boolean>
} = {}

export const Server = { origin } as const
export const ServerRequestURL = origin
export const Channel = { name } as const
export const IsDevEnvironment = dev

/** Folders of static files. The dedicated ones hold the files of the platform the app was built for. */
export const ResourceDirectory = {
  staticPath: '/static',
  webStaticPath: `${origin}/static`,
  dedicatedStaticPath: `/static/${platformFolder}`,
  dedicatedWebStaticPath: `${origin}/static/${platformFolder}`,
} as const

type PageURL = `/${PagePath}`

export const AppIndexPagePath = '/pages/index/index/index' satisfies PageURL
export const AppLoginPagePath = '/pages/index/login/index' satisfies PageURL
export const AppBindAndLoginPagePath = '/pages/index/login/weixinBind' satisfies PageURL
export const AppUpdatePagePath = '/pages/index/update' satisfies PageURL
export const AppDefaultAvatarPath = '/static/imgs/default-avatar.png'

/** What templates read as `$environments`. */
export const environments = {
  Platform,
  Device,
  DeviceVersion,
  Version,
  ResourceDirectory,
  Server,
  Channel,
  IsDevEnvironment,
  AppIndexPagePath,
  AppLoginPagePath,
  AppBindAndLoginPagePath,
  AppUpdatePagePath,
  AppDefaultAvatarPath,
} as const
