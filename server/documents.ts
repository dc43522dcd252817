import type { Fields } from './request'

/** The document service: in place of an editor it shows what the browser can read of the document. */
const editor = `async function show(place, { title, url }) {
  const answer = await fetch(url)
  const isText = (answer.headers.get('content-type') || '').startsWith('text/')
  const shown = document.createElement(isText ? 'pre' : 'iframe')
  if (isText) shown.textContent = await answer.text()
  else Object.assign(shown, { src: url, style: 'width: 100%; height: 80vh' })
  place.replaceChildren(title, shown)
}
window.DocsAPI = {
  DocEditor: function (id, config) {
    show(document.getElementById(id), config.document)
  },
}`

/** What the preview page needs to show a file. */
export function documentFrame({ url, fileName }: Fields) {
  return { preview_service_url: '/documents', pageConfig: { document: { title: fileName, url } } }
}

export function readDocumentService(path: string): Response {
  const [type, body] = path.endsWith('/api.js') ? ['text/javascript', editor] : ['text/html', '']
  return new Response(body, { headers: { 'content-type': `${type}; charset=utf-8` } })
}
