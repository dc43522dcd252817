// What a page asks in passing, beside its record or list: rights, switches, options, flows. It has no retry of its own,
// and in a dead spot the phone says "online" all the same. So these questions are asked until they are answered.
import { shallowReactive, toRaw } from 'vue'
import { pause } from '@/platform/pause'
import { type Page, tryUsePage } from '@/platform/shell'
import { showToast } from '@/utils/helpers/common'
import { type AutoConfig, presets, wordless } from './autoConfig'
import { type APICall, type APIResult, dataOf, isRefused, isUnanswered, succeeded } from './createAPI'
import { writesSoFar } from './writes'

/** A call that lacks only what it shows its user */
export type Question<Answer> = (auto: AutoConfig) => Promise<APIResult<Answer>>

export function question<Data, Answer>(call: APICall<Data, Answer>, data?: NoInfer<Data>): Question<Answer> {
  return (auto) => call(data, auto)
}

const [firstPause, longestPause] = [2000, 30_000]

/**
 * Asks again until the server has answered or nobody waits any more. A refusal is an answer, and all that the user, who
 * has done nothing, hears of. Called in the setup of a page, or of a part of it, it ends with the page.
 */
export async function untilAnswered<Answer>(
  ask: Question<Answer>,
  isWanted = isPageOpen(),
): Promise<APIResult<Answer>> {
  let result = await ask(wordless)
  for (let time = firstPause; isUnanswered(result) && isWanted(); time = Math.min(2 * time, longestPause)) {
    await pause(time)
    if (isWanted()) result = await ask(wordless)
  }
  const { msg } = result.response
  if (msg && isRefused(result) && isWanted()) showToast(msg)
  return result
}

function isPageOpen(): () => boolean {
  const page = tryUsePage()
  return () => !page?.isGone
}

/**
 * For answers on which a duty or an amount depends. `makeSure` stands before the write: where the answer is missing it
 * asks at once and aloud, and resolves false if the server stays silent.
 */
export function askInPassing<Answer>(
  ask: Question<Answer>,
  onSuccess: (data: Answer | undefined) => void,
  isWanted = isPageOpen(),
) {
  let isAnswered = false
  function hear(result: APIResult<Answer>): boolean {
    if (isAnswered || isUnanswered(result) || !isWanted()) return isAnswered
    isAnswered = true
    if (succeeded(result)) onSuccess(result.response.data)
    return true
  }
  void untilAnswered(ask, () => !isAnswered && isWanted()).then(hear)
  return { makeSure: async () => isAnswered || hear(await ask(presets.silentSuccess)) }
}

/** The next one who shows the options asks for them. */
const neverAsked = -1
/** Lists of options, each with what asks for it again. */
const renewals = new WeakMap<object, () => Promise<boolean> | undefined>()
const listsOfPages = new WeakMap<Page, (readonly unknown[])[]>()

/**
 * To be called as the options of an `asyncArray` are shown: some may have been added since, and turn up in the list. For one
 * that isn't known yet it answers whether it is, once the server has spoken.
 */
export const arrivalOf = (list: readonly unknown[]) => renewals.get(toRaw(list))?.()

/** The same for all options of a page: called in setup, it answers what to call as they are shown. */
export function optionsOfPage(): () => void {
  const page = tryUsePage()
  return () => {
    for (const list of (page && listsOfPages.get(page)) ?? []) void arrivalOf(list)
  }
}

/**
 * A list of options that is empty at first and fills itself when the server answers. Pick lists say that it loads. Unless
 * it is asked for `ahead`, that begins when one of them is opened.
 */
export function asyncArray<Answer, Item>(
  ask: Question<Answer>,
  parser: (data: Answer | undefined) => readonly Item[] | undefined,
  { ahead = true } = {},
): Item[] {
  const list = shallowReactive<Item[]>([])
  const page = tryUsePage()
  const isWanted = isPageOpen()
  let asked = neverAsked
  let isKnown = false
  let arrival: Promise<boolean> | undefined

  async function fill(): Promise<boolean> {
    const own = asked
    const result = await untilAnswered(ask, () => own === asked && isWanted())
    // Something was written meanwhile, and a newer answer is on its way or has come.
    if (own !== asked) return arrival!
    if (succeeded(result)) {
      replace(parser(dataOf(result)) ?? [])
      isKnown = true
    } else asked = neverAsked
    return isKnown
  }

  /** What the user may have chosen stays the same object. */
  function replace(items: readonly Item[]): void {
    const known = new Map(list.map((item) => [JSON.stringify(item), item]))
    const next = known.size > 0 ? items.map((item) => known.get(JSON.stringify(item)) ?? item) : items
    if (next.length === list.length && next.every((item, place) => item === list[place])) return
    list.length = 0
    // In parts: a long list doesn't fit into the arguments of a single push.
    for (let start = 0; start < next.length; start += 1000) list.push(...next.slice(start, start + 1000))
  }

  function renew(): Promise<boolean> | undefined {
    if (asked !== writesSoFar()) {
      asked = writesSoFar()
      arrival = fill()
    }
    return isKnown ? undefined : arrival
  }
  renewals.set(toRaw(list), renew)
  if (!ahead) return list
  if (page) listsOfPages.set(page, [...(listsOfPages.get(page) ?? []), list])
  void renew()
  return list
}
