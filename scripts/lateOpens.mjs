// Part of `npm run lint`: whoever opens a page after waiting names the page that asks, which may have closed meanwhile.
import { readdirSync, readFileSync } from 'node:fs'
import ts from 'typescript'

const isCallOf = (node, names) => ts.isCallExpression(node) && names.test(node.expression.getText())

/**
 * Gathers all descendants. A child that `isEntered` refuses is left out with everything beneath
 * it.
 */
function nodesIn(node, isEntered = () => true) {
  const found = []
  node.forEachChild((child) => {
    if (isEntered(child)) found.push(child, ...nodesIn(child, isEntered))
  })
  return found
}

function isLateAndUnchecked(call) {
  const owner = ts.findAncestor(call, ts.isFunctionLike)
  // A call passes if it stands in no function, if its nearest function mentions `isClosed`, or if
  // its last argument mentions `from`.
  if (!owner || /\bisClosed\b/.test(owner.getText()) || /\bfrom\b/.test(call.arguments.at(-1).getText())) return false
  // Inner functions are not entered, so an `await` of theirs doesn't count for this one.
  const own = nodesIn(owner, (node) => !ts.isFunctionLike(node))
  // Goes by place in the text: `await load(); openPage(x)` is late, and so is `openPage(await
  // load())`.
  const hasWaited = own.some((node) => ts.isAwaitExpression(node) && node.pos < call.end)
  // A callback runs late without any `await`, as in `setTimeout(() => openPage(x))`.
  return hasWaited || isCallOf(owner.parent, /(^setTimeout|\.then)$/)
}

function lateOpens(file) {
  const text = readFileSync(file, 'utf8')
  if (!/open(Page|Address)\(/.test(text)) return []
  // Only the script before the template is parsed. Its tags are blanked but their line breaks
  // stay, so line numbers match the file. The last argument links nodes to their parents, which
  // the search for the owner needs.
  const source = ts.createSourceFile(
    'page.ts',
    text.split(/^<template/m)[0].replace(/^<\/?script.*/gm, ''),
    ts.ScriptTarget.Latest,
    true,
  )
  return nodesIn(source)
    .filter((node) => isCallOf(node, /^open(Page|Address)$/) && isLateAndUnchecked(node))
    .map((call) => `${file}:${source.getLineAndCharacterOfPosition(call.getStart()).line + 1}`)
}

const late = readdirSync('src', { recursive: true })
  .filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))
  .flatMap((file) => lateOpens(`src/${file}`))
if (late.length) {
  console.error(
    `${late.join('\n')}\nA page is opened after waiting: give \`{ from: page }\`, or ask \`page.isClosed\`.`,
  )
  process.exitCode = 1
}
