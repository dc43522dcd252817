import { store } from '../uploads'

const rate = 8000
const samples = Buffer.from(Array.from({ length: 3 * rate }, (_, place) => 128 + 40 * Math.sin(place / 3)))

/** The head of a wave file with one channel of single bytes */
const head = Buffer.from('RIFF....WAVEfmt ....................data....')
head.writeUInt32LE(36 + samples.length, 4)
head.writeUInt32LE(16, 16)
head.writeUInt16LE(1, 20)
head.writeUInt16LE(1, 22)
head.writeUInt32LE(rate, 24)
head.writeUInt32LE(rate, 28)
head.writeUInt16LE(1, 32)
head.writeUInt16LE(8, 34)
head.writeUInt32LE(samples.length, 40)

/** The address of three seconds of a tone, in the place of what somebody has said */
export const voiceNote = store(new File([head, samples], '语音.wav', { type: 'audio/wav' })).url
