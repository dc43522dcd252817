import { readdirSync, readFileSync } from 'node:fs'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import IconfontSvg from './IconfontSvg.vue'

const folder = '/static/app/iconfont'

test('a name of the server stays one segment of the path', () => {
  const icon = mount(IconfontSvg, { props: { iconName: '../../x?a#b"' } })
  expect(icon.attributes('src')).toBe(`${folder}/..%2F..%2Fx%3Fa%23b%22.svg`)
})

test('an icon that is missing shows a neutral mark, until another one is named', async () => {
  const icon = mount(IconfontSvg, { props: { iconName: 'icon-missing' } })
  await icon.trigger('error')
  expect(icon.attributes('src')).toBe(`${folder}/neutral.svg`)

  await icon.setProps({ iconName: 'icon-dianti' })
  expect(icon.attributes('src')).toBe(`${folder}/icon-dianti.svg`)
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
