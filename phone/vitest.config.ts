import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import web from '../vite.config.ts'

export default defineConfig({
  plugins: [vue()],
  define: web.define,
  resolve: web.resolve,
  test: {
    include: ['phone/tests/*.test.ts'],
    globalSetup: 'phone/tests/setup.ts',
    testTimeout: 240_000,
    expect: web.test?.expect,
  },
})
