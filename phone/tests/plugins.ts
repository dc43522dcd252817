// The plugins of each system and their methods, read from the native sources that the projects are built from.
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

export type System = 'android' | 'ios'

const patterns = {
  android: {
    name: /@CapacitorPlugin(?:\(\s*name = "|\s+public class )(\w+)/,
    method: /@PluginMethod[\s\S]*?(?:void|fun) (\w+)\(/g,
  },
  ios: { name: /jsName = "(\w+)"/, method: /\((?:name: "|selector: #selector\()(\w+)[")], returnType/g },
}

const { dependencies } = JSON.parse(readFileSync('phone/package.json', 'utf8'))

function sourcesOf(system: System): string[] {
  const folders = Object.keys(dependencies).map((name) =>
    join('phone/node_modules', name, name === `@capacitor/${system}` ? '' : system),
  )
  return folders.filter(existsSync).flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(java|kt|swift)$/.test(file))
      .map((file) => readFileSync(join(folder, file), 'utf8')),
  )
}

/** As the native side announces them to the page */
export function pluginHeaders(system: System) {
  return sourcesOf(system).flatMap((source) => {
    const name = patterns[system].name.exec(source)?.[1]
    if (!name) return []
    const own = [...source.matchAll(patterns[system].method)].map(([, method]) => method!)
    const methods = [...own, 'checkPermissions', 'requestPermissions'].map((name) => ({ name, rtype: 'promise' }))
    return { name, methods: [...methods, { name: 'addListener' }, { name: 'removeListener' }] }
  })
}
