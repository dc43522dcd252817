/*
 * Serves the question bank and each person's favourites. Both addresses share getInfo and
 * markFavorite, so a question looks and behaves the same from either side. Favourites are held on
 * the staff record as question ids and turned into questions when listed. New questions start
 * without labels and reach the daily questions through addToDaily.
 */
import type { Company } from '../../company'
import { answersOf, tally } from '../../exam/answers'
import { bankOf, markFavorite, type Question } from '../../exam/bank'
import { pageOf } from '../../list'
import { type Operation, type Operations, refuse, variants } from '../../operation'
import { refer } from '../../reference'
import { store } from '../../uploads'

/** The question bank and the favourites. */
export default function question(company: Company): Operations {
  const { types, labels, questions } = bankOf(company)
  const bank = '/weixin/videru.exam.question/'
  const favorite = '/weixin/videru.exam.favorite/'
  // The end mark limits this to add and addToDaily, so reading and marking favourites in the bank
  // stay open to all staff.
  company.managersOnly.push(/exam\.question\/add(ToDaily)?$/)
  // Gives the first staff member the second and third questions as favourites, so both collections
  // must be filled by now.
  company.staff.rows[0]!.exam.favorite = questions.rows.slice(1, 3).map(({ id }) => id)

  // Adds the tally of the answers given to this question to its stored fields, worked out anew on
  // each call.
  const getInfo: Operation = ({ data }) => {
    const found = questions.find(data.id)
    return { ...found, ...tally(answersOf(company).entriesFor(found)) }
  }

  const add: Operation = ({ data: { type, title, imageList, explain, options: given } }) => {
    // Blank rows go before the checks, so they neither count towards the two options needed nor
    // supply the correct answer. Three rows with one blank pass as two, but not if the blank one
    // held the only correct mark.
    const options = (given as Question['options']).filter(({ name }) => name)
    if (!type) refuse('请选择题目类型')
    if (!title) refuse('请填写题目内容')
    if (options.length < 2) refuse('请提供至少两个候选项')
    if (!options.some(({ val }) => val)) refuse('请选择正确答案')
    // Answers with the new question's id alone.
    return questions.add({ type: refer(types.find(type.id)), title, imageList, explain, options, labels: [] }).id
  }

  return {
    [`${bank}getList`]: ({ data }) =>
      types.list(data).list.map((type) => ({
        ...type,
        items: questions.rows.filter((one) => one.type.id === type.id).map(({ id }) => ({ id })),
      })),
    [`${bank}getInfo`]: getInfo,
    [`${bank}submitFavoriteQuestion`]: markFavorite,
    [`${bank}add`]: add,
    ...variants(`${bank}add`, { upload: ({ files }) => files.map(store) }),
    [`${bank}getTypeList`]: ({ data }) => types.list(data),
    [`${bank}getDailyLabelList`]: ({ data }) => labels.list(data),
    // The labels must be ids, since dailylog looks for a configuration's label id among them.
    [`${bank}addToDaily`]: ({ data }) => void questions.find(data.id).labels.push(...data.labels),

    [`${favorite}getList`]({ data, staff }) {
      // Keeps the order in which the ids stand in the staff record.
      const marked = staff.exam.favorite.map((id) => questions.find(id))
      return pageOf(marked, data).list.map(({ id, title, type }) => ({ id, title, type }))
    },
    [`${favorite}getInfo`]: getInfo,
    [`${favorite}submitFavoriteQuestion`]: markFavorite,
  }
}
