/*
 * Draws the plain pages that the app is compared with. `screen` holds the function that draws the
 * lower screen, sign-in or home, and `above` the list laid over it; setting either draws the page
 * anew. `window.bench` has the `open` and `back` that the measurements call.
 */
import 'vant/lib/index.css'
import { Button, Cell, Field } from 'vant'
import { createApp, h, reactive, shallowRef } from 'vue'
import { call } from './call.js'

const form = reactive({ mode: 'password', mobile: '', password: '' })
/**
 * Draws nothing while a stored token is still being signed in.
 */
const screen = shallowRef(() => null)
const above = shallowRef()

const field = (name, placeholder) =>
  h(Field, { placeholder, modelValue: form[name], 'onUpdate:modelValue': (text) => (form[name] = text) })

const signInScreen = () => [
  field('mobile', '请输入手机号码'),
  field('password', '请输入您的密码'),
  h(Button, { nativeType: 'submit', onClick: () => signIn(form) }, () => '登录'),
]

async function signIn(data) {
  // Stored before the next call, because `call` reads the token from there.
  localStorage.token = (await call('/weixin/login/login', data)).data.token
  const { menus } = (await call('/weixin/videru.main/index')).data
  const entries = () => menus.subMenu.map(({ title }) => h(Cell, { title }))
  screen.value = () => h('div', { class: 'plain-home' }, entries())
}

if (localStorage.token) signIn({ mode: 'token', token: localStorage.token })
else screen.value = signInScreen

window.bench = {
  // Whatever address is given, the one list opens. Its code is fetched at the first opening.
  open: async () => (above.value = (await import('./PlainList.vue')).default),
  back: () => (above.value = undefined),
}
createApp({ render: () => [screen.value(), above.value && h(above.value)] }).mount('#app')
