import { readFileSync } from 'node:fs'
import { loadEnv } from 'vite'

function demand(isGiven, message) {
  if (isGiven) return
  console.error(message)
  process.exit(1)
}

/** From the environment or `.env.local`, like all settings of a build. Ends the command when one is wrong. */
export function readSettings() {
  const given = loadEnv('production', '.')
  const { VITE_SERVER_HOSTNAME: hostname, VITE_APP_ID: appId = 'com.quorvel.app' } = given
  const { VITE_WEIXIN_APP_ID: weixinId, VITE_WEIXIN_UNIVERSAL_LINK: universalLink = '' } = given

  demand(
    /^[\w.-]+$/.test(hostname ?? ''),
    "Inside the package the app has no server of its own. Name the company's, without https:// or a port:\n" +
      '  VITE_SERVER_HOSTNAME=app.example.com npm run phone',
  )
  demand(/^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/i.test(appId), 'VITE_APP_ID has to read like com.example.app.')
  demand(
    !weixinId || /^https:\/\/[\w.-]+\//.test(universalLink),
    'WeChat needs VITE_WEIXIN_UNIVERSAL_LINK too, like https://app.example.com/weixin/: iOS crashes without it.',
  )

  const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
  return {
    hostname,
    isPlainHTTP: given.VITE_SERVER_PROTOCOL === 'http',
    appId,
    weixin: weixinId ? { appId: weixinId, universalLink } : undefined,
    version,
    /** Phones install only a higher one: 1.2.5 is 10205, so no part may pass 99. */
    buildNumber: version.split('.').reduce((number, part) => number * 100 + Number.parseInt(part, 10), 0),
  }
}
