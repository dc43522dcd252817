// In a dead spot the phone says "online" all the same. Whoever asks again waits here for the next try.

const waiting = new Set<() => void>()

/** Ends after so many milliseconds, or sooner when there is hope for an answer. */
export function pause(time: number): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(end, time)
    function end(): void {
      // Nobody waits for a phone in the pocket.
      if (document.hidden) return
      clearTimeout(timer)
      waiting.delete(end)
      resolve()
    }
    waiting.add(end)
  })
}

function endPauses(): void {
  for (const end of waiting) end()
}
addEventListener('online', endPauses)
document.addEventListener('visibilitychange', endPauses)

/** Milliseconds. What fails for ever isn't asked with each sign of hope. */
const shortestPause = 2000
let lastHope = 0

/** How often the server has answered. In a dead spot that stands still. */
export let answers = 0

/** Whoever waits learns that the dead spot lies behind. */
export function noteAnswer(): void {
  answers += 1
  giveHope()
}

function giveHope(): void {
  if (Date.now() - lastHope < shortestPause) return
  lastHope = Date.now()
  endPauses()
}
// The user taps, perhaps for what is missing. The tap itself comes first: a new try may lock the button.
addEventListener('click', () => setTimeout(giveHope), true)
