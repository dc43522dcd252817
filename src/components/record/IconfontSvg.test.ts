import { readdirSync, readFileSync } from 'node:fs'
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import IconfontSvg from './IconfontSvg.vue'

afterEach(() => void vi.unstubAllGlobals())

const folder = '/static/app/iconfont'

/** Some servers answer what they lack with their start page. */
const startPage = '<!doctype html><title>Quorvel</title>'
const fetchFile = vi.fn(async (address: string) => {
  const isThere = !address.includes('missing') && !address.includes('%')
  return new Response(isThere ? `<svg><title>${address}</title></svg>` : startPage)
})

test('an icon that is missing shows a neutral mark, until another one is named', async () => {
  vi.stubGlobal('fetch', fetchFile)
  const icon = mount(IconfontSvg, { props: { iconName: 'icon-missing' } })
  await expect.poll(() => icon.text()).toBe(`${folder}/neutral.svg`)
  await icon.setProps({ iconName: 'icon-dianti' })
  await expect.poll(() => icon.text()).toBe(`${folder}/icon-dianti.svg`)
  expect(icon.find('svg').exists()).toBe(true)
})

test('a name of the server stays one segment of the path, and a file is fetched once', async () => {
  vi.stubGlobal('fetch', fetchFile.mockClear())
  for (const _ of [1, 2]) mount(IconfontSvg, { props: { iconName: '../../x?a#b"' } })
  await flushPromises()
  expect(fetchFile.mock.calls).toEqual([[`${folder}/..%2F..%2Fx%3Fa%23b%22.svg`]])
})

test.each([
  ['a dead spot', () => Promise.reject(new TypeError())],
  ['a broken server', async () => new Response('', { status: 502 })],
])('a file that %s has kept back is asked for again', async (_name, answer) => {
  vi.resetModules()
  const { default: IconfontSvg } = await import('./IconfontSvg.vue')
  vi.stubGlobal('fetch', vi.fn(fetchFile).mockImplementationOnce(answer))
  const icon = () => mount(IconfontSvg, { props: { iconName: 'icon-late' } })
  const first = icon()
  await flushPromises()
  expect(first.text()).toBe(`${folder}/neutral.svg`)
  const second = icon()
  await expect.poll(() => second.text()).toBe(`${folder}/icon-late.svg`)
})

test('every picture is also a mark, and every mark has its picture', () => {
  const pictures = readdirSync(`public${folder}`).filter((file) => file.startsWith('icon-'))
  const marks = [
    ...readFileSync('src/app/iconfont.css', 'utf8').matchAll(
      /^\.(icon-[\w-]+) \{\s+-webkit-mask-image: url\("(.+)"\)/gm,
    ),
  ]
  expect(marks.map(([, name, url]) => [name, url])).toEqual(
    pictures.sort().map((file) => [file.replace('.svg', ''), `${folder}/${file}`]),
  )
})
