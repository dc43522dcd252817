/*
 * Checks that a tile swaps a broken picture for its failure text, and that either a tap or a new
 * address brings the picture back.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h } from 'vue'
import MediaTile from './MediaTile.vue'

test('a picture that could not be fetched says so, and the tap that opens the photos asks for it again', async () => {
  const tile = mount(MediaTile, {
    props: { label: '机房', picture: '/1.jpg' },
    slots: { default: ({ hasFailed }: { hasFailed: boolean }) => h('b', hasFailed ? '重试' : '3 张') },
  })
  await tile.get('img').trigger('error')
  expect([tile.text(), tile.find('img').exists()]).toEqual(['重试', false])
  await tile.get('button').trigger('click')
  // The address is unchanged, so the image must be there again because of the tap alone, which is
  // still emitted once.
  expect([tile.text(), tile.get('img').attributes('src')]).toEqual(['3 张', '/1.jpg'])
  expect(tile.emitted('tap')).toHaveLength(1)

  // The photo is deleted, and the next one takes its place.
  await tile.get('img').trigger('error')
  await tile.setProps({ picture: '/2.jpg' })
  expect(tile.get('img').attributes('src')).toBe('/2.jpg')
})
