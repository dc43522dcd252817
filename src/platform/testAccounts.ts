import { actionSheet } from './feedback'

/** For development: a choice among accounts that the stand-in server knows takes the place of the phone's own question. */
async function choose(bound: string, unbound: string, cancelled: number): Promise<string> {
  const choice = await actionSheet(['已绑定的测试账号', '未绑定的测试账号'])
  if (choice === undefined) throw Object.assign(new Error('Cancelled'), { code: cancelled })
  return choice === 0 ? bound : unbound
}

let appleUser = ''

export const testAccounts = {
  weixin: {
    isInstalled: async () => true,
    authorize: () => choose('weixin-liming', 'weixin-new', -2),
  },
  apple: {
    isInstalled: async () => true,
    async signIn() {
      appleUser = await choose('apple-chen', 'apple-new', 1001)
    },
    async signOut() {
      appleUser = ''
    },
    getUserInfo: async () => ({ user: appleUser }),
  },
}
