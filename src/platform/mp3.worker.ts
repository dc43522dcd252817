import { createMp3Encoder } from 'wasm-media-encoders'

export interface Sound {
  samples: Float32Array
  sampleRate: 16000 | 44100
}

async function encode({ samples, sampleRate }: Sound): Promise<Blob> {
  const encoder = await createMp3Encoder()
  encoder.configure({ sampleRate, outputSampleRate: sampleRate, channels: 1, bitrate: 64 })
  const parts: BlobPart[] = []
  // The encoder hands out its own memory, so each part is copied.
  for (let at = 0; at < samples.length; at += sampleRate) {
    parts.push(encoder.encode([samples.subarray(at, at + sampleRate)]).slice())
  }
  parts.push(encoder.finalize().slice())
  return new Blob(parts, { type: 'audio/mpeg' })
}

/** Answers the mp3, or nothing when it could not be made. */
self.onmessage = async ({ data }: MessageEvent<Sound>) => {
  self.postMessage(await encode(data).catch(() => undefined))
}
