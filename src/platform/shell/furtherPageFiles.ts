import type { Component } from 'vue'

export const furtherPageFiles = import.meta.glob<Component>(['/src/pages/**/[a-z]*.vue', '!/src/pages/index/**'], {
  import: 'default',
})
