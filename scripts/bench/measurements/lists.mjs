import { besidePlain } from '../phone.mjs'

const list = '/pages/basic/wygroup/index'

export default () =>
  besidePlain(async (phone) => {
    await phone.signIn()
    await phone.useSlowLink()
    const first = await phone.open(list)
    const { count } = await phone.fetched()
    await phone.useSlowLink(false)
    await phone.back()
    return {
      'first list after the home page on a slow link, ms (as plain)': first,
      'files that it waits for': count,
      'from the tap to the rows, files at hand, ms (1.4 times plain)': await phone.open(list),
      'idle list, processor ms in a second (under 5)': await phone.idleTime(),
    }
  })
