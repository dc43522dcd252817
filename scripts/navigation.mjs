// Part of `npm run lint`: what the types of the way from page to page can't see.
import { readdirSync, readFileSync } from 'node:fs'
import ts from 'typescript'

const isCallOf = (node, names) => ts.isCallExpression(node) && names.test(node.expression.getText())

/**
 * Collects the descendants of a node, parents before their children. A child that isEntered turns
 * down is left out with everything below it. The callback keeps its braces because forEachChild
 * stops at the first truthy return, which the length from push would be.
 */
function nodesIn(node, isEntered = () => true) {
  const found = []
  node.forEachChild((child) => {
    if (isEntered(child)) found.push(child, ...nodesIn(child, isEntered))
  })
  return found
}

/**
 * Judges a call by the nearest function around it. A call outside of any function passes, as does
 * one whose function mentions isClosed or whose last argument mentions from.
 */
function isLateAndUnchecked(call) {
  const owner = ts.findAncestor(call, ts.isFunctionLike)
  if (!owner || /\bisClosed\b/.test(owner.getText()) || /\bfrom\b/.test(call.arguments.at(-1).getText())) return false
  // Nested functions are not entered, so an await inside a callback doesn't count as waiting in
  // the owner.
  const own = nodesIn(owner, (node) => !ts.isFunctionLike(node))
  const hasWaited = own.some((node) => ts.isAwaitExpression(node) && node.pos < call.end)
  return hasWaited || isCallOf(owner.parent, /(^setTimeout|\.then)$/)
}

/** Whoever opens a page after waiting names the page that asks, which may have closed meanwhile. */
function lateOpens(file, text) {
  if (!/open(Page|Address)\(/.test(text)) return []
  // Only what stands before the template is parsed. The script tags are emptied but their line
  // breaks stay, so that positions still give the line in the file.
  const source = ts.createSourceFile(
    'page.ts',
    text.split(/^<template/m)[0].replace(/^<\/?script.*/gm, ''),
    ts.ScriptTarget.Latest,
    true,
  )
  return nodesIn(source)
    .filter((node) => isCallOf(node, /^open(Page|Address)$/) && isLateAndUnchecked(node))
    .map((call) => `${file}:${source.getLineAndCharacterOfPosition(call.getStart()).line + 1}`)
    .map((place) => `${place} opens a page after waiting: give { from: page }, or ask page.isClosed`)
}

function untypedUses(file, text) {
  const goesRound =
    /^export (type|interface) (\{ )?Opening\b/m.test(text) && /\b(usePage\(|openerEvents\(|channel\.emit\()/.test(text)
  return goesRound ? [`${file} has an Opening: write usePage<Opening>(), openerEvents<Opening>(), page.reply()`] : []
}

const faults = readdirSync('src', { recursive: true })
  .filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))
  .map((file) => [`src/${file}`, readFileSync(`src/${file}`, 'utf8')])
  .flatMap(([file, text]) => [...lateOpens(file, text), ...untypedUses(file, text)])
if (faults.length) {
  console.error(faults.join('\n'))
  process.exitCode = 1
}
