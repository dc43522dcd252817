/** Map pictures of a town that looks alike everywhere: blocks, the streets between them, here and there a park. */
export function drawMapTile(path: string): Response {
  const [, x = 0, y = 0] = (path.match(/\d+/g) ?? []).map(Number)
  const blocks = Array.from({ length: 16 }, (_, index) => {
    const column = index % 4
    const row = (index - column) / 4
    const isPark = ((x * 4 + column) * 7 + (y * 4 + row) * 13) % 11 === 0
    return `<rect x="${column * 64 + 4}" y="${row * 64 + 4}" width="56" height="56" rx="3" fill="${isPark ? '#cfe6c8' : '#ebe7df'}"/>`
  })
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><rect width="256" height="256" fill="#fff"/>${blocks.join('')}</svg>`
  return new Response(picture, { headers: { 'content-type': 'image/svg+xml' } })
}
