import { Collapse } from 'vant/es'
import { computed, getCurrentInstance, watch } from 'vue'
import { warn } from '@/utils/log'

export type Name = string | number

interface Group {
  accordion: boolean
  modelValue?: Name | Name[] | null
}

/** The item's part in the van-collapse around it, which compares names strictly when its own items ask. */
export function useCollapseGroup(getName: () => Name, isDetached: () => boolean) {
  const group = findGroup()
  const isOwn = (name: Name) => String(name) === String(getName())

  const fault = computed(() => {
    if (isDetached()) return undefined
    if (!group) return 'A collapse item must stand in a van-collapse or be detached'
    const { accordion, modelValue } = group.props
    if (accordion && Array.isArray(modelValue)) return 'An accordion holds one open name, not a list'
    if (!accordion && modelValue && !Array.isArray(modelValue)) return 'A van-collapse holds a list of open names'
    return undefined
  })
  watch(fault, (text) => text && warn(text), { immediate: true })

  const openNames = computed(() => (group && !fault.value ? [group.props.modelValue ?? []].flat() : []))
  const isOpen = computed(() => openNames.value.some(isOwn))

  function toggle(): void {
    const others = openNames.value.filter((name) => !isOwn(name))
    if (group?.props.accordion) group.change(isOpen.value ? '' : getName())
    else group?.change(isOpen.value ? others : [...others, getName()])
  }
  return { isOpen, toggle }
}

function findGroup() {
  let parent = getCurrentInstance()?.parent
  while (parent && parent.type !== Collapse) parent = parent.parent
  if (!parent) return undefined
  const { props, emit } = parent
  return {
    props: props as unknown as Group,
    change(open: Name | Name[]) {
      emit('change', open)
      emit('update:modelValue', open)
    },
  }
}
