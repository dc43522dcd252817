export interface SoundState {
  playing: boolean
  /** Halted on its way: the next `play` goes on from there. */
  paused: boolean
  /** It could not be loaded or was not allowed to start. The next `play` tries again. */
  failed: boolean
  /** In seconds; undefined until it is known */
  duration: number | undefined
  currentTime: number
}

export const silence: Readonly<SoundState> = {
  playing: false,
  paused: false,
  failed: false,
  duration: undefined,
  currentTime: 0,
}

export interface Sound {
  play(): void
  pause(): void
  /** Halts and goes back to the start. */
  stop(): void
  seek(seconds: number): void
  /** Stops for good, and reports nothing any more. */
  release(): void
}

/** The sound that was started last */
let heard: Sound | undefined

export function stopSound(): void {
  heard?.stop()
}

/** A player of one sound. One is heard at a time: starting it stops the one before. */
export function createSound(url: string, report: (change: Partial<SoundState>) => void): Sound {
  const audio = Object.assign(new Audio(), { preload: 'metadata', src: url })
  let isReleased = false
  const tell: typeof report = (change) => isReleased || report(change)
  const fail = () => tell({ playing: false, paused: false, failed: true })

  const sound: Sound = {
    play() {
      if (isReleased) return
      if (heard !== sound) stopSound()
      heard = sound
      if (audio.error) audio.load()
      tell({ playing: true, paused: false, failed: false })
      // A pause that overtakes the start is no failure.
      audio.play().catch((error: Error) => error.name === 'AbortError' || fail())
    },
    pause() {
      if (audio.paused) return
      audio.pause()
      tell({ playing: false, paused: true })
    },
    stop() {
      audio.pause()
      sound.seek(0)
      tell({ playing: false, paused: false })
    },
    seek(seconds) {
      audio.currentTime = seconds
      tell({ currentTime: seconds })
    },
    release() {
      isReleased = true
      if (heard === sound) heard = undefined
      audio.removeAttribute('src')
      audio.load()
    },
  }

  // A recording without a header is of endless length until all of it has been read.
  audio.ondurationchange = () => tell({ duration: (Number.isFinite(audio.duration) && audio.duration) || undefined })
  audio.ontimeupdate = () => tell({ currentTime: audio.currentTime })
  // The phone pauses and goes on by itself, as for a call.
  audio.onpause = () => audio.paused && tell({ playing: false, paused: audio.currentTime > 0 })
  audio.onplaying = () => audio.paused || tell({ playing: true, paused: false })
  audio.onended = sound.stop
  audio.onerror = fail
  return sound
}
