// Shows a document with the editor of the company's document service. Phones get this file as it is: no syntax younger
// than Chrome 58.
const { preview_service_url: service, pageConfig } = readOptions()
const address = service && pageConfig && trustedAddress(service)
if (address) {
  adaptToPhones()
  loadEditor()
}

function readOptions() {
  try {
    return Object(JSON.parse(new URLSearchParams(location.search).get('options')))
  } catch (error) {
    return {}
  }
}

/** The service's script gets the rights of the app, so only the app's own preview page may ask for it. */
function trustedAddress(url) {
  // There is no such element when this file was opened by itself or by a page of another origin.
  const { documentServices } = window.frameElement ? window.frameElement.dataset : {}
  if (documentServices === undefined) return undefined
  const { protocol, origin, pathname } = new URL(url, location.href)
  const isTrusted = protocol === 'https:' || origin === location.origin || documentServices.split(' ').includes(origin)
  return isTrusted ? origin + pathname.replace(/\/$/, '') : undefined
}

function adaptToPhones() {
  const frame = document.createElement('iframe')
  frame.src = address + '/patches/mobile.html'
  frame.style.cssText = 'position: absolute; top: -1px; left: -1px; width: 1px; height: 1px; opacity: 0'
  document.body.appendChild(frame)
}

function loadEditor() {
  const script = document.createElement('script')
  script.src = address + '/web-apps/apps/api/documents/api.js'
  document.body.appendChild(script)
  const timer = setInterval(() => {
    if (!window.DocsAPI) return
    clearInterval(timer)
    new DocsAPI.DocEditor('container', pageConfig)
  }, 500)
}
