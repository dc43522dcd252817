import type { Fields } from './request'

/** The document service: in place of an editor it names the document that it was given. */
const editor = `window.DocsAPI = {
  DocEditor: function (id, config) {
    document.getElementById(id).textContent = '文档服务打开了：' + config.document.title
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
