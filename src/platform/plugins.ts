import { chooseFiles } from './fileChooser'
import { makeTempPath } from './files'

interface ChoiceCallbacks {
  /** Without a path when the user chose nothing. */
  success(path?: string): void
  error(failure: { msg: string }): void
}

export interface FileBrowser {
  /** Android: any file of the phone. */
  openFileBrowser(callbacks: ChoiceCallbacks): void
  /** iOS: the files that apps share with each other. */
  openPublicFiles(callbacks: ChoiceCallbacks): void
}

async function chooseFile({ success }: ChoiceCallbacks): Promise<void> {
  const [file] = await chooseFiles({}).catch(() => [])
  success(file && makeTempPath(file, file.name))
}

const plugins = new Map<string, FileBrowser>([
  ['CL-FileBrower', { openFileBrowser: chooseFile, openPublicFiles: chooseFile }],
])

export function getPlugin(name: string): FileBrowser | undefined {
  return plugins.get(name)
}
