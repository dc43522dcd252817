import { onMounted } from 'vue'
import type { APICall } from '@/api/createAPI'
import { type ListReply, pagingAnswer } from './PagingList/pagingAnswer'
import { type Paging, usePaging } from './PagingList/usePaging'

/** A list that comes in one answer, loaded when it is first shown. Who may not see it finds it empty. */
export function useWholeList<Request, Row extends object>(
  api: APICall<Request, ListReply<Row>>,
  request: Request,
): Paging<Row> {
  const paging = usePaging<Row>({
    async load() {
      const result = await api(request, 'passive')
      const answer = result.status.forbidden ? { rows: [] } : pagingAnswer(result)
      return answer && { ...answer, isWhole: true }
    },
  })
  onMounted(paging.reload)
  return paging
}
