import { ResourceDirectory } from '@/utils/environments'

const files = new Map<string, Promise<string | undefined>>()

/** The elements of one of the app's pictures. The server names icons too: what the app doesn't have gets a neutral mark. */
export const iconDrawing = async (name = '') => (await read(name || 'neutral')) ?? read('neutral')

function read(name: string): Promise<string | undefined> {
  const known = files.get(name)
  if (known) return known
  // One segment of the path, whatever the name holds.
  const file = fetch(`${ResourceDirectory.dedicatedStaticPath}/iconfont/${encodeURIComponent(name)}.svg`)
    .then((answer) => (answer.status < 500 ? answer.text() : Promise.reject(answer)))
    // In place of a missing file some servers send their start page.
    .then((text) => (text.startsWith('<svg') ? text : undefined))
    .catch(() => void files.delete(name))
  files.set(name, file)
  return file
}
