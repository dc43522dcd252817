// Drafts, the lists of kept media and all else in the storage lie in a file of the app: the system may clear a web
// view's own. The app reads and writes in memory, and each change is sent after it at once.
import { Encoding, Filesystem } from '@capacitor/filesystem'
import { plainToast } from '@/platform/feedback'
import { shelf } from '@/platform/storage'
import { inTime } from './answers'
import { ownFolder as directory, namesIn } from './files'

interface Edition {
  number: number
  texts: [name: string, text: string][]
}

const folder = 'storage'
const encoding = Encoding.UTF8
/** Milliseconds until a write that has failed is tried again */
const pause = 5000

async function readEdition(name: string): Promise<Edition[]> {
  const { data } = await inTime(Filesystem.readFile({ directory, path: `${folder}/${name}`, encoding }))
  try {
    return [JSON.parse(data as string)]
  } catch {
    // The app was ended while it wrote this one.
    return []
  }
}

/** A file that ends in the middle of a character is one that iOS refuses to read. */
const inASCII = (json: string) =>
  json.replace(/[^ -~]/g, (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`)

/** Two files take turns, so that one is always whole. */
function writeEdition(edition: Edition): Promise<unknown> {
  const path = `${folder}/${edition.number % 2}.json`
  return inTime(Filesystem.writeFile({ directory, path, encoding, data: inASCII(JSON.stringify(edition)) }))
}

export async function connectStorage(): Promise<void> {
  const editions = await Promise.all((await namesIn(folder)).map(readEdition))
  const [latest] = editions.flat().sort((one, other) => other.number - one.number)
  const texts = new Map(latest?.texts)
  let written = latest?.number ?? 0
  let isWriting = false
  let hasChanged = false
  let isFull = false

  async function save(): Promise<void> {
    hasChanged = true
    if (isWriting) return
    isWriting = true
    while (hasChanged) {
      hasChanged = false
      try {
        await writeEdition({ number: written + 1, texts: [...texts] })
        written += 1
        isFull = false
      } catch {
        if (!isFull) plainToast('手机存储空间不足，填写的内容未能保存到手机')
        isFull = hasChanged = true
        await new Promise((resolve) => setTimeout(resolve, pause))
      }
    }
    isWriting = false
  }

  shelf.read = (name) => texts.get(name) ?? null
  shelf.names = () => [...texts.keys()]
  shelf.write = (name, text) => {
    if (isFull) throw new Error('The storage is full')
    if (texts.get(name) === text) return
    texts.set(name, text)
    void save()
  }
  shelf.remove = (name) => {
    if (texts.delete(name)) void save()
  }
}
