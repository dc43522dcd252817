import { createAPI, succeeded } from '@/api/createAPI'
import { voice2text } from '@/api/voiceAssistant'
import type { AudioRecorderResult } from '@/components/media/AudioRecorder.vue'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { freeTempPath } from '@/platform/files'
import type { RecorderOptions } from '@/platform/recorder'
import { onPageUnload, usePage } from '@/platform/shell'
import { showLoading } from '@/utils/helpers/common'
import type { MessageActions } from '../messages/MessageBase'
import type { Preferences } from './memory'
import { type Fingers, useHoldGesture } from './useHoldGesture'

/** In milliseconds */
const minimalDurationThreshold = 500
const recordOptions: RecorderOptions = { sampleRate: 16000, format: 'mp3' }

interface Recorder {
  start(options: RecorderOptions): void
  stop(): void
}

/** Records while the button is held, has the recording recognised, and asks what was said. */
export function useSpokenQuestion(
  preferences: Preferences,
  recorder: () => Recorder | null,
  { sendTalk, stopMedia }: Pick<MessageActions, 'sendTalk' | 'stopMedia'>,
) {
  const page = usePage()
  const dialogs = usePageDialogs()
  /** A question may be sent again with its recording for as long as the page is open. */
  const recordings: string[] = []
  let canceled = false
  let begunAt = 0

  const gesture = useHoldGesture((isCanceled) => {
    canceled = isCanceled
    if (!isCanceled && Date.now() - begunAt >= minimalDurationThreshold) setProcessing(true)
    recorder()?.stop()
  })

  function begin(fingers: Fingers, offset: number): void {
    if (!gesture.begin(fingers, offset)) return
    canceled = false
    begunAt = Date.now()
    stopMedia()
    recorder()?.start(recordOptions)
  }

  let hideLoading: (() => void) | undefined
  /** The mask keeps the button from the next recording until this one has become a question. */
  function setProcessing(isOn: boolean): void {
    if (isOn) hideLoading ??= showLoading({ title: '正在处理语音', mask: true })
    else {
      hideLoading?.()
      hideLoading = undefined
    }
  }

  function onResult({ status, state: { tempFilePath, duration = 0 } }: AudioRecorderResult): void {
    if (tempFilePath) recordings.push(tempFilePath)
    if (canceled) return
    // A call, for one, ends a recording while the button is still held.
    gesture.end(false)
    if (tempFilePath && duration >= minimalDurationThreshold) return void recognise(tempFilePath)
    setProcessing(false)
    if (!status.success)
      void dialogs.alert({ title: status.busy ? '录音设备被占用，请稍后再试' : '录音失败，请稍后再试' })
  }

  async function recognise(uri: string): Promise<void> {
    const { voiceAccent } = preferences
    setProcessing(true)
    const result = await voice2text({ voiceAccent }, [{ name: 'file', uri }], undefined, createAPI.autoConfig.muted)
    if (page.isClosed) return
    setProcessing(false)
    if (!succeeded(result)) return void dialogs.alert({ title: result.response.msg || '语音处理失败' })
    const text = result.response.data?.text
    if (text) sendTalk({ text, voiceAccent }, [{ name: 'voice', uri }])
  }

  onPageUnload(() => {
    setProcessing(false)
    recordings.forEach(freeTempPath)
  })

  return { ...gesture, begin, onResult }
}
