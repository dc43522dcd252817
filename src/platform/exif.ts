/**
 * How a photo has to be turned to stand upright, as a JPEG's head says it: 1 not at all, 2 to 8 by quarters and mirrored.
 */
export async function orientationOf(photo: Blob): Promise<number> {
  // The camera writes it before the preview, which is the larger part of the head.
  const head = new DataView(await new Response(photo.slice(0, 65536)).arrayBuffer())
  try {
    return readOrientation(head) ?? 1
  } catch {
    // It ends before its own tables do.
    return 1
  }
}

function readOrientation(head: DataView): number | undefined {
  if (head.getUint16(0) !== 0xffd8) return undefined
  // Segments with their mark and length, until the picture begins
  for (let at = 2; head.getUint16(at) !== 0xffda; at += 2 + head.getUint16(at + 2)) {
    const isExif = head.getUint16(at) === 0xffe1 && head.getUint32(at + 4) === 0x45786966
    if (isExif) return valueIn(head, at + 10, 0x0112)
  }
  return undefined
}

/** Of the table that begins there, which is written in the camera's own byte order. */
function valueIn(head: DataView, start: number, tag: number): number | undefined {
  const isLittle = head.getUint16(start) === 0x4949
  const entries = start + head.getUint32(start + 4, isLittle)
  const end = entries + 2 + 12 * head.getUint16(entries, isLittle)
  for (let at = entries + 2; at < end; at += 12) {
    if (head.getUint16(at, isLittle) === tag) return head.getUint16(at + 8, isLittle)
  }
  return undefined
}
