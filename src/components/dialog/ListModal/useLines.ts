import { computed, shallowReactive, toRaw } from 'vue'
import { arrivalOf } from '@/api/untilAnswered'
import { pagingAnswer } from '@/components/list/PagingList/pagingAnswer'
import { freezePlain, isLastPage, type PagingAnswer, usePaging } from '@/components/list/PagingList/usePaging'
import { beginWith } from '@/utils/helpers/callContext'
import { getValue } from '@/utils/helpers/value'
import type { ListModalRow, ListModalSettings } from './settings'
import { useChoice } from './useChoice'

/** What is drawn in one piece. The children of a row stand below it, as rows of their own. */
interface Line<Row extends object> {
  row: ListModalRow<Row>
  /** Its place among its siblings */
  index: number
  parentIndex?: number
  /** Of the server */
  page: number
}

/** Loads, searches and arranges the records of a pick list, marked by what is chosen. */
export function useLines<Row extends object>(settings: ListModalSettings<Row>, words: () => string) {
  const paging = usePaging<Line<Row>>({
    get size() {
      return settings.listPageSize
    },
    identity: 'row.id',
    load,
  })
  const renderList = computed(() => {
    return paging.rows.filter(({ parentIndex }) => parentIndex === undefined).map(({ row }) => row)
  })
  const choice = useChoice<Row>(settings, () => renderList.value)
  let searchedWords = ''
  /** The page that was answered last, with its records as text */
  let lastAnswer = { page: 0, records: '' }

  async function load(page: number, size: number): Promise<PagingAnswer<Line<Row>> | null> {
    const { dataSource = [] } = settings
    const keywords = words()
    searchedWords = keywords
    if (typeof dataSource !== 'function') {
      const hasArrived = await arrivalOf(dataSource)
      return hasArrived === false ? null : searchAll(dataSource, keywords)
    }

    const first = page === 1 ? 0 : renderList.value.length
    // A page of which nothing is left to show is passed over.
    for (let _page = page === 1 ? 1 : paging.rows[paging.rows.length - 1]!.page + 1; ; _page += 1) {
      const ask = () => dataSource({ keywords, _page, _limit: size })
      // "操作失败" would be taken for the write that has just succeeded.
      const answer = pagingAnswer(await beginWith(paging.request === 'refresh' ? { hearFailure() {} } : {}, ask))
      if (!answer) return null
      const records = JSON.stringify(answer.rows)
      // Some calls know no pages, and answer the same again.
      if (lastAnswer.page === _page - 1 && lastAnswer.records === records) return { rows: [], isLast: true }
      // A refresh asks for several pages at once.
      const reached = (_page * size) / (settings.listPageSize ?? size)
      lastAnswer = { page: reached, records }
      // Lines are no measure of a full page: the answer alone says where the list ends.
      const isLast = isLastPage(answer, _page, size)
      const lines = toLines(toRows(answer.rows), first, reached)
      if (isLast || lines.length > 0) return { rows: lines, isLast }
    }
  }

  function searchAll(records: readonly Row[], keywords: string): PagingAnswer<Line<Row>> {
    const rows = toRows(records)
    return { rows: toLines(rows.filter((row) => isFound(keywords, row, rows))), isLast: true }
  }

  function toRows(records: readonly Row[]): ListModalRow<Row>[] {
    return (settings.arrange?.(records) ?? records).map((record) => toRow(record))
  }

  function toRow(record: Row, isChild = false): ListModalRow<Row> {
    const id = getValue(record, settings.listItemIdentity)
    const childRecords = isChild ? [] : (getValue(record, settings.listItemChildren) as Row[] | null | undefined)
    const children = (childRecords ?? []).map((child) => toRow(child, true))
    const isDisabled = choice.isLocked(id) || Boolean(getValue(record, settings.listItemDisabled, isChild))
    return shallowReactive({
      id,
      class: getValue(record, settings.listItemClass, isChild),
      text: getValue(record, settings.listItemText, isChild),
      notes: [getValue(record, settings.listItemNote, isChild)].flat().filter(Boolean),
      checked: choice.isChosen(id),
      disabled: children.length === 0 && isDisabled,
      children,
      renderChildren: children,
      raw: toRaw(freezePlain(record)),
    })
  }

  function isFound(keywords: string, row: ListModalRow<Row>, rows: ListModalRow<Row>[]): boolean {
    if (settings.localSearchHandler) return settings.localSearchHandler(keywords, row, rows)
    const hasWords = ({ text }: ListModalRow<Row>) => String(text ?? '').includes(keywords)
    if (hasWords(row)) return true
    row.renderChildren = row.children.filter(hasWords)
    return row.renderChildren.length > 0
  }

  function toLines(rows: ListModalRow<Row>[], first = 0, page = 1): Line<Row>[] {
    return rows.flatMap((row, place) => {
      const ownIndex = first + place
      const children = row.renderChildren.map((child, index) => ({ row: child, index, parentIndex: ownIndex, page }))
      return [{ row, index: ownIndex, page }, ...children]
    })
  }

  return { paging, renderList, choice, hasOtherWords: () => words() !== searchedWords }
}
