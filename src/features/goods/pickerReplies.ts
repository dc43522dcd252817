import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { presets } from '@/api/autoConfig'
import { type APIResult, isRefused, succeeded } from '@/api/createAPI'
import { type Question, untilAnswered } from '@/api/untilAnswered'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { tryUsePage } from '@/platform/shell'

/** Changes the lines. Answers what of the picked goods they don't hold, in words for the user. */
// biome-ignore lint/suspicious/noConfusingVoidType: most have nothing to tell
type Change<Answer> = (answer?: Answer) => readonly string[] | void

const burstMilliseconds = 350

/**
 * What other pages hand to the lines of a form: a picker at every change, the catalogue its cart. Of a burst of replies
 * only the last is taken, and of overlapping ones the latest. What a reply needs of the server is asked until answered.
 */
export function usePickerReplies() {
  const page = tryUsePage()
  const dialogs = usePageDialogs()
  let timer: ReturnType<typeof setTimeout> | undefined
  let waiting: (() => void) | undefined
  let latest = 0
  /** Asks at once and aloud for what the latest reply needs. Answers whether that has been taken. */
  let askAloud: (() => Promise<boolean>) | undefined
  const isWaiting = ref(false)
  const missing = shallowRef<{ words: readonly string[]; isTold?: boolean }>()

  /** Nothing that has been handed over so far will be taken any more. */
  function drop(): void {
    clearTimeout(timer)
    waiting = undefined
    end()
  }
  onScopeDispose(drop)

  function end(): void {
    latest += 1
    askAloud = undefined
    missing.value = undefined
    isWaiting.value = Boolean(waiting)
  }

  function take<Answer>(ask: Question<Answer> | undefined, change: Change<Answer>): void {
    end()
    const own = latest
    const isWanted = () => own === latest && !page?.isGone

    function accept(answer?: Answer): void {
      end()
      const words = change(answer) ?? []
      if (words.length > 0) missing.value = { words }
    }
    function hear(result: APIResult<Answer>): void {
      if (!isWanted()) return
      if (succeeded(result)) accept(result.response.data)
      else if (isRefused(result)) {
        // The lines stay as they were, and can be changed again.
        end()
        missing.value = { words: [result.response.msg || '加载失败'] }
      }
    }

    if (!ask) {
      accept()
      return
    }
    isWaiting.value = true
    askAloud = async () => {
      hear(await ask(presets.silentSuccess))
      return own !== latest
    }
    void untilAnswered(ask, isWanted).then(hear)
  }

  function takeWaiting(): void {
    clearTimeout(timer)
    const run = waiting
    waiting = undefined
    run?.()
  }

  // The picker may still lie above the form, and its next reply may change the lines again.
  watch(
    [missing, () => page?.isInSight !== false],
    ([news, isInSight]) => {
      if (!news || news.isTold || !isInSight) return
      news.isTold = true
      // It is told once, and the second of two hasty taps would close it.
      const text = news.words.join('\n')
      void dialogs.alert({ title: '部分物料未能加入', text, disableCloseOnClickOverlay: true })
    },
    { flush: 'post' },
  )

  return {
    drop,
    take,

    /** The lines are about to be replaced: what is entered now would be lost. */
    get isWaiting() {
      return isWaiting.value
    },

    /** Makes the listener for the replies of a picker. `ask` tells what a reply needs of the server, if anything. */
    hear:
      <Reply, Answer = never>(
        ask: (reply: Reply) => Question<Answer> | undefined,
        change: (reply: Reply, answer?: Answer) => ReturnType<Change<Answer>>,
      ) =>
      (reply: Reply): void => {
        clearTimeout(timer)
        missing.value = undefined
        isWaiting.value = true
        waiting = () => take(ask(reply), (answer) => change(reply, answer))
        timer = setTimeout(takeWaiting, burstMilliseconds)
      },

    /** Takes the last reply now. False when the lines are not what the user has just picked: they have been told why. */
    async settle(): Promise<boolean> {
      if (!isWaiting.value) return true
      takeWaiting()
      return (await (askAloud?.() ?? true)) && !missing.value
    },
  }
}
