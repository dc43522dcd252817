import { type MaybeRefOrGetter, shallowReactive, toValue, watch } from 'vue'
import { onPageHide, tryUsePage } from '@/platform/shell'
import { createSound, type Sound, silence } from '@/platform/sound'
import { getFullURL } from '@/utils/helpers/url'

/**
 * Plays the sound at a path of the server or an address. It stops when another one starts, when its page is covered
 * and when its component goes.
 *
 *     const sound = useSound(() => props.path)
 *     <button @click="sound.playing ? sound.pause() : sound.play()">{{ sound.currentTime }} / {{ sound.duration }}</button>
 */
export function useSound(source: MaybeRefOrGetter<string | null | undefined>) {
  let player: Sound | undefined
  const sound = shallowReactive({
    ...silence,
    play: () => player?.play(),
    pause: () => player?.pause(),
    stop: () => player?.stop(),
    seek: (seconds: number) => player?.seek(seconds),
  })

  watch(
    () => getFullURL(toValue(source)),
    (url, _, onCleanup) => {
      Object.assign(sound, silence)
      player = url ? createSound(url, (change) => Object.assign(sound, change)) : undefined
      if (player) onCleanup(player.release)
    },
    { immediate: true },
  )
  if (tryUsePage()) onPageHide(sound.stop)

  return sound as Readonly<typeof sound>
}
