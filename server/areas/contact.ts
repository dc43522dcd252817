/*
 * Keeps the staff directory: lists, shows, adds, edits and removes people. It works on the
 * company's own staff collection, seen through a wider type, so changes show wherever staff are
 * read. Submitted forms pass through personOf, which checks them, resolves the department and
 * turns dates into times. Initials for the list are worked out from the names on each request by
 * comparing characters in pinyin order.
 */
import { timeOn } from '../clock'
import type { Collection } from '../collection'
import { type Company, inService } from '../company'
import { type Operations, refuse } from '../operation'
import type { Staff } from '../people'
import type { Reference } from '../reference'
import type { Fields } from '../request'

/** What the company keeps of its people beyond their accounts. Times that were never set are 0. */
interface Contact extends Staff {
  sex?: number
  moreContact?: string[]
  account?: string
  joinDay?: number
  endLaborDay?: number
  endSafeDay?: number
  card?: { type: Reference; code?: string; endTime: number }[]
  duty?: string
}

const cardType = [
  { id: 'ab0000000000000000000001', title: '特种设备作业人员证' },
  { id: 'ab0000000000000000000002', title: '低压电工作业证' },
]

/** The company's directory of its people. */
export default function contact({ staff, departments }: Company): Operations {
  // A cast and not a copy: the extra fields set below land on the very rows that the rest of the
  // program reads. The first two rows must exist.
  const contacts = staff as Collection<Contact>
  const [wang, li] = contacts.rows
  Object.assign(wang!, { sex: 1, joinDay: timeOn('2018-03-12'), duty: '统筹各维保部工作\n审核保养计划与合同' })
  Object.assign(li!, {
    sex: 1,
    moreContact: ['0571-86000002'],
    joinDay: timeOn('2021-06-01'),
    card: cardType.map(({ id, title }, index) => ({
      type: { id, str: title },
      code: index === 0 ? 'T330106202100128' : '',
      endTime: 0,
    })),
    duty: '负责翠湖花园、文溪商务大厦的电梯保养\n接到困人报修后30分钟内到场',
  })

  // Climbs from a department through fid and returns the path with the topmost first: for C under
  // B under A it is A, B, C. The climb ends at an id that no department has, so the parent links
  // must not form a loop.
  function wayTo(id: string): Company['departments']['rows'] {
    const department = departments.rows.find((one) => one.id === id)
    return department ? [...wayTo(department.fid), department] : []
  }

  // The password is taken out here so that it doesn't end up in the staff record. The checks run
  // in a fixed order, so a form with several gaps is told of the first one.
  function personOf({ password: _password, ...fields }: Fields): Fields {
    if (!fields.name) refuse('请填写姓名')
    if (!fields.mobile) refuse('请填写手机')
    if (!fields.clientTeam) refuse('请选择所在部门')
    if (!fields.place) refuse('请选择所在职位')
    // Takes the name and path from the stored department, so a name sent along in the form has no
    // effect.
    const { id, name } = departments.find(fields.clientTeam.id)
    return {
      ...fields,
      clientTeam: { id, name, top: wayTo(id) },
      joinDay: timeOn(fields.joinDay),
      endLaborDay: timeOn(fields.endLaborDay),
      endSafeDay: timeOn(fields.endSafeDay),
      card: fields.card?.map((card: Fields) => ({ ...card, endTime: timeOn(card.endTime) })),
    }
  }

  const path = '/weixin/videru.team/'
  return {
    [`${path}getContactList`]: () =>
      contacts.list({ status: inService }).list.map(({ id, name, mobile, headimgurl, clientTeam }) => ({
        id,
        name,
        mobile,
        headimgurl,
        clientTeam,
        PY: { str: initialsOf(name) },
      })),
    [`${path}getContactInfo`]: ({ data, staff: viewer }) => {
      const person = contacts.find(data.id)
      // The path ends with the department itself, so the fid of its last entry is the parent's id.
      // If the path is empty, fid is undefined.
      const { id, name, top } = person.clientTeam
      const clientTeam = { id, fid: top[top.length - 1]?.fid, str: name, name, top }
      // The zeros come before the person's own fields, so they fill in just the dates that the
      // record lacks.
      return {
        isManager: viewer.isManager,
        staff: { joinDay: 0, endLaborDay: 0, endSafeDay: 0, ...person, clientTeam },
      }
    },
    [`${path}initContact`]: () => ({ teams: departments.rows, cardType }),
    // A new person belongs to the same client, area and platform as whoever adds them, and starts
    // in service, with no permissions and no bound accounts.
    [`${path}addContact`]: ({ data, staff: { client, area, platformId } }) =>
      void contacts.add({
        headimgurl: '',
        status: inService,
        client,
        area,
        platformId,
        isManager: false,
        workPermissions: [],
        weixinBindInfo: null,
        appleBindInfo: null,
        exam: { favorite: [] },
        ...personOf(data),
      } as unknown as Contact),
    [`${path}editContact`]: ({ data }) => void contacts.edit(personOf(data)),
    [`${path}delContact`]: ({ data }) => contacts.remove(data.id),
  }
}

const byPinyin = new Intl.Collator('zh-u-co-pinyin').compare
/** The first character of each letter in this order. No syllable begins with I, U or V. */
const firstCharacters = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥扨它穵夕丫帀']
/**
 * Must stay in step with firstCharacters, position by position: 23 letters for 23 characters.
 */
const letters = 'abcdefghjklmnopqrstwxyz'

/**
 * Counts the border characters that sort at or before the given one and takes the letter at that
 * place. For 王 (wang) 20 borders qualify, up to 穵, so index 19 gives w. Characters outside the Han
 * script are kept as they are, case included.
 */
function initialsOf(name: string): string {
  const initial = (character: string) => {
    const isChinese = /\p{Script=Han}/u.test(character)
    return isChinese
      ? letters[firstCharacters.filter((first) => byPinyin(first, character) <= 0).length - 1]
      : character
  }
  return [...name].map(initial).join('')
}
