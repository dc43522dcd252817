/**
 * What differs from company to company. Each value can be given to the build as an environment variable
 * (VITE_SERVER_HOSTNAME=app.example.com npm run build); none of them is a secret, for all of them end up in the app.
 */
const given = import.meta.env

export const settings = {
  /** Sent to the server with every call as the kind of app. */
  platform: given.VITE_PLATFORM ?? 'APP',
  /** The operating system the app takes itself to run on; left empty, it looks for itself. */
  osName: given.VITE_OS_NAME ?? '',
  version: given.VERSION,

  channel: {
    name: given.VITE_CHANNEL_NAME ?? 'release_noupdate',
    protocol: given.VITE_SERVER_PROTOCOL ?? 'https',
    /** Left empty, the server is the one that delivered the app. */
    hostname: given.VITE_SERVER_HOSTNAME ?? '',
    port: given.VITE_SERVER_PORT ?? '443',
    dev: import.meta.env.DEV,
  },

  /** Milliseconds until a transfer without an answer counts as failed. */
  timeouts: { request: 60_000, upload: 60_000, download: 60_000 },

  /** Address of the map pictures, drawn in GCJ-02, with {x}, {y} and {z}. */
  mapTiles: given.VITE_MAP_TILES ?? '',

  /** Document services in the company's own network, by origin. Others have to use https. */
  documentServices: list(given.VITE_DOCUMENT_SERVICES),

  /** The operator's web host, which holds the privacy policy. Left empty, the server holds it. */
  webHost: given.VITE_WEB_HOST ?? '',

  /** The operator's filing number and the web page of the authority that keeps it. */
  icp: { number: given.VITE_ICP_NUMBER ?? '', url: given.VITE_ICP_URL ?? '' },

  /** Orders are shared as pages of the site that belongs to the server. Left empty, the server is its own site. */
  share: {
    sites: {
      wb: given.VITE_SHARE_SITE_PRODUCTION ?? '',
      yanshi: given.VITE_SHARE_SITE_DEMO ?? '',
      standard: given.VITE_SHARE_SITE ?? '',
    },
    /** The host names by which the servers are known, parted by commas */
    hosts: { wb: list(given.VITE_PRODUCTION_HOSTS), yanshi: list(given.VITE_DEMO_HOSTS) },
    miniProgramId: given.VITE_MINI_PROGRAM_ID ?? '',
  },

  /** Shops whose links open in their own app. The domains are parted by commas. */
  shops: {
    first: { domains: list(given.VITE_SHOP1_DOMAINS), scheme: given.VITE_SHOP1_SCHEME ?? '' },
    second: { domains: list(given.VITE_SHOP2_DOMAINS), scheme: given.VITE_SHOP2_SCHEME ?? '' },
    third: {
      domains: list(given.VITE_SHOP3_DOMAINS),
      iosScheme: given.VITE_SHOP3_IOS_SCHEME ?? '',
      androidScheme: given.VITE_SHOP3_ANDROID_SCHEME ?? '',
    },
  },
} as const

function list(text: string | undefined): string[] {
  return (text ?? '').split(',').filter(Boolean)
}
