/// <reference types="vite/client" />

interface ImportMetaEnv {
  /** That of package.json */
  readonly VERSION: string
  readonly VITE_PLATFORM?: string
  readonly VITE_OS_NAME?: string
  readonly VITE_CHANNEL_NAME?: string
  readonly VITE_SERVER_PROTOCOL?: string
  readonly VITE_SERVER_HOSTNAME?: string
  readonly VITE_SERVER_PORT?: string
  readonly VITE_MAP_TILES?: string
  readonly VITE_DOCUMENT_SERVICES?: string
  readonly VITE_WEB_HOST?: string
  readonly VITE_ICP_NUMBER?: string
  readonly VITE_ICP_URL?: string
  readonly VITE_SHARE_SITE?: string
  readonly VITE_SHARE_SITE_PRODUCTION?: string
  readonly VITE_SHARE_SITE_DEMO?: string
  readonly VITE_PRODUCTION_HOSTS?: string
  readonly VITE_DEMO_HOSTS?: string
  readonly VITE_MINI_PROGRAM_ID?: string
  readonly VITE_WEIXIN_APP_ID?: string
  readonly VITE_SHOP1_DOMAINS?: string
  readonly VITE_SHOP1_SCHEME?: string
  readonly VITE_SHOP2_DOMAINS?: string
  readonly VITE_SHOP2_SCHEME?: string
  readonly VITE_SHOP3_DOMAINS?: string
  readonly VITE_SHOP3_IOS_SCHEME?: string
  readonly VITE_SHOP3_ANDROID_SCHEME?: string
}
