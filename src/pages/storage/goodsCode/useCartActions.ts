/*
 * Starts an application, a quotation or an instore with the goods of the cart. The page, the
 * dialogs and the permission flags are taken when the composable is set up; the returned function
 * then checks the rights, asks for an action and opens its form, which receives the goods through
 * an `initialize` event. The action ids also serve as permission keys and as parts of the page
 * path, so the three have to agree.
 */
import { movementPath } from '@/api/storage/movement'
import { sheetPath } from '@/api/storage/sheet'
import type { Cart, GoodsCodeCartItem } from '@/features/goods/cart/useCart'
import { makeSureOfRights, permissionFlags } from '@/mixins/permissionFlags'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { usePage } from '@/platform/shell'
import { openPage } from '@/utils/helpers/openPage'

const actions = [
  { id: 'applysheet', text: '发起申请' },
  { id: 'offersheet', text: '发起报价' },
  { id: 'instore', text: '进行入库' },
] as const

const keys = {
  applysheet: sheetPath('applysheet', 'add'),
  offersheet: sheetPath('offersheet', 'add'),
  instore: movementPath('instore', 'add'),
}

/** Asks which document to start with the goods of the cart, and opens its form. */
export function useCartActions(cart: Cart): () => Promise<void> {
  const page = usePage()
  const dialogs = usePageDialogs()
  const mayAdd = permissionFlags(keys)

  return async () => {
    // The page may have been closed during the wait, and then no dialog should open for it.
    if (!(await makeSureOfRights(keys)) || page.isClosed) return
    const cartActions = actions.filter(({ id }) => mayAdd[id])
    const [first] = cartActions
    // `first` is also the preselected action, so the dialog always starts with a valid choice.
    if (!first) return void dialogs.alert({ title: '您没有发起申请、报价和入库相关权限' })

    const { status, state } = await dialogs.form({
      title: '选择一个操作...',
      state: { action: first },
      fields: [{ type: 'checker', prop: 'action', wrapBy: 1, options: { items: cartActions, valueRender: 'text' } }],
    })
    if (!status.confirm) return

    // Only ids and quantities go along, as the cart stands after the dialog is confirmed.
    const goodsCodeList = cart.list.map(
      ({ renderData, number }): GoodsCodeCartItem => ({ goodsCodeId: renderData.id, number }),
    )
    const emits = [{ name: 'initialize' as const, data: { goodsCodeList } }]
    const { id } = state.action
    if (id === 'offersheet')
      openPage('pages/storage/offersheet/form', { initializeAfterNavigationEvent: 1 }, { emits, from: page })
    else openPage(`pages/storage/${id}/form`, {}, { emits, from: page })
  }
}
