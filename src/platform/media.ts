/** Opens the camera or the microphone. Refused, missing or in use by another app: fails with the given words. */
export async function openMedia(wanted: MediaStreamConstraints, problem: string): Promise<MediaStream> {
  try {
    return await navigator.mediaDevices.getUserMedia(wanted)
  } catch {
    throw new Error(problem)
  }
}

export function closeMedia(stream: MediaStream | undefined): void {
  for (const track of stream?.getTracks() ?? []) track.stop()
}
