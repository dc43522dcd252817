import '@/platform/longPress'
import { Platform } from '../environments'

type Handler = (...args: unknown[]) => unknown

interface LongPressHandlers {
  click?: Handler
  longpress?: Handler
  contextmenu?: Handler
}

/** Listeners for an element that can be tapped and pressed long. */
export function generateLongPressEventHandlers(handlers: LongPressHandlers): Required<LongPressHandlers> {
  const isWebBuild = Platform.H5 || Platform.H5_WEIXIN
  if (!isWebBuild) {
    return {
      click: (...args) => handlers.click?.(...args),
      longpress: (...args) => handlers.longpress?.(...args),
      contextmenu: (...args) => handlers.contextmenu?.(...args),
    }
  }

  // In a browser the press is still followed by a click or a menu event, which then delivers it.
  let heldPress: unknown[] | undefined
  const deliverPress = () => {
    const press = heldPress
    heldPress = undefined
    if (press) handlers.longpress?.(...press)
    return Boolean(press)
  }
  return {
    click: (...args) => deliverPress() || handlers.click?.(...args),
    longpress(...args) {
      heldPress = args
    },
    contextmenu(...args) {
      deliverPress()
      handlers.contextmenu?.(...args)
    },
  }
}
