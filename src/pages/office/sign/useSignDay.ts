import dayjs from 'dayjs'
import { onScopeDispose, reactive, ref, shallowReactive } from 'vue'
import { geolocation } from '@/api/common'
import { type APIResult, dataOf, succeeded, type UploadFilePart } from '@/api/createAPI'
import { type SignRequest, signPrepare, signSubmit } from '@/api/office/sign'
import type { SignDays, SignLogEntry } from '@/api/office/signRecords'
import { question, untilAnswered } from '@/api/untilAnswered'
import { lookOptions, writeAlone, writeOnce } from '@/api/writeOnce'
import { useRecord } from '@/mixins/useRecord'
import { onAppShow, openPages, usePage } from '@/platform/shell'
import { getLocation } from '@/services/geolocation'
import { useStaffStore } from '@/stores/staff'
import { showLoading, showToast } from '@/utils/helpers/common'
import { rankSignPlaces, type SignPosition } from './signPlaces'
import { buildSignTimeline, computeSignCursor, type SignTimeline, startOfDay, updateSignSlots } from './timeline'

const noPosition = '系统无法获取到您的位置信息，请检查定位权限是否打开！!'

/** Why nobody can sign without `data` */
export const positionLack = ({ isFixed }: LiveSignRecords['locationInfo']) =>
  isFixed ? '位置信息加载中，请稍候；如无响应，请检查网络' : noPosition

/** The sign page keeps these two records up to date, also for the pages that it opens. */
export interface LiveSignRecords {
  signData: SignTimeline
  /** `isFixed`: the phone knows its position, and the server is asked for its address until it answers. */
  locationInfo: { data?: SignPosition; isFixed?: boolean }
}

/** What those pages are told: the records, and the slot that they are about */
export interface SignTarget extends LiveSignRecords {
  date: number
  index: number
}

/**
 * What the form of a sign is about: the records that it is handed change with each second, and the point may have been
 * signed since it was left.
 */
export const formSubject = ({ date, index }: SignTarget) => [date, index].join()

export function slotOf({ signData, date, index }: SignTarget) {
  return signData.timeline.find((slot) => slot.date === date && slot.inDateIndex === index)
}

const logOf = (days: SignDays | undefined, { date, index }: SignRequest) =>
  Object.values(days ?? {}).find((day) => day?.date === date)?.log?.[index]

const lookAt = ({ date }: SignRequest) => signPrepare({ date }, ...lookOptions)
const submitOnce = writeOnce(
  ({ photos, onSend, ...sign }: SignRequest & { photos?: UploadFilePart[]; onSend?(): void }) => {
    onSend?.()
    return signSubmit(sign, photos)
  },
  lookAt,
  (days, sign) => Boolean(logOf(days, sign)?.time),
)

const pointOf = ({ date, index }: SignRequest) => ['sign', useStaffStore().info?.id, date, index].join()

/**
 * The points of all signs and changes that have succeeded on this phone, also from a form that the user has left: what was
 * loaded earlier lacks them.
 */
const written: string[] = []

async function writeSign<Result extends APIResult<unknown>>(sign: SignRequest, write: () => Promise<Result>) {
  const point = pointOf(sign)
  const result = await writeAlone(point, write)
  if (result?.status.success) written.push(point)
  return result
}

/** Signs a point. A second sign would take the place of the first, at a later time. */
export const signOnce = (sign: Parameters<typeof submitOnce>[0]) =>
  writeSign(sign, async () => {
    if (!written.includes(pointOf(sign))) return submitOnce(sign)
    const seen = await lookAt(sign)
    if (!succeeded(seen)) showToast('操作失败')
    return succeeded(seen) && !logOf(dataOf(seen), sign)?.time ? submitOnce(sign) : seen
  })

/** The sign that `signOnce` has found in place of an answer. An earlier try may have made it, with less than this one. */
export function signFound(result: Awaited<ReturnType<typeof signOnce>>, sign: SignRequest): SignLogEntry | undefined {
  const log = result && logOf(dataOf(result) as SignDays | undefined, sign)
  return log?.time ? log : undefined
}

export const changeSign = (sign: SignRequest, photos: UploadFilePart[]) =>
  writeSign(sign, () => signSubmit(sign, photos))

/** The chosen day of the user's attendance. While that is today, it follows the clock and the user's position. */
export function useSignDay() {
  const page = usePage()
  const currentDateUnix = ref(startOfDay())
  const signData = reactive<SignTimeline>({ timeline: [] })
  const locationInfo = shallowReactive<LiveSignRecords['locationInfo']>({})

  /** The day on the screen, if it was today when it came. The page begins with today. */
  let liveDate: number | undefined = currentDateUnix.value
  /** A sign or a new day has outdated what is shown: it is asked for until it comes. */
  let isOutdated = false
  /** So many signs lie before the latest request, and before what is shown. */
  let asked = 0
  let shown = 0

  const day = useRecord<{ date: number }, SignDays>(
    // The mask keeps the user from signing the same point twice. "操作失败" would be taken for the sign that went before.
    (request, ...quietly) => {
      asked = written.length
      return isMasked() ? signPrepare(request, ...lookOptions) : signPrepare(request, ...quietly)
    },
    () => ({ date: currentDateUnix.value }),
    { empty: {}, lazy: true, follows: true, onLoaded: show },
  )
  const isMasked = (): boolean => Boolean(day.data) && !isOutdated

  function show(answer: SignDays): void {
    const date = currentDateUnix.value
    const wasLive = liveDate === date
    Object.assign(signData, buildSignTimeline(answer, date, dayjs().unix()))
    liveDate = date === startOfDay() ? date : undefined
    isOutdated = false
    shown = asked
    if (!wasLive) void updateSignGPS({ silent: Boolean(locationInfo.data) })
  }

  function chooseDay(date: number): void {
    currentDateUnix.value = date
    void day.reload()
  }

  function refresh(): Promise<void> {
    const reloaded = day.reload()
    isOutdated = true
    return reloaded
  }

  /** Shows what was just signed, or at least says that it was: the old points stay in sight until the new ones come. */
  async function showSigned(): Promise<void> {
    await refresh()
    if (isOutdated) showToast(page.isClosed ? '操作成功' : '操作成功，记录加载失败，请检查网络')
  }

  /**
   * To be asked before anything is done about a point. Until the day has come anew, one that was just signed would be
   * signed again, and a change would undo the last one.
   */
  async function isUpToDate(): Promise<boolean> {
    const isCurrent = () => !isOutdated && shown === written.length
    if (isCurrent()) return true
    const hideLoading = showLoading({ title: '加载中', mask: true })
    await day.reload()
    hideLoading()
    if (!isCurrent()) showToast('加载失败，请检查网络')
    return isCurrent()
  }

  const isNewest = () =>
    openPages()
      .filter(({ route }) => route === page.route)
      .at(-1) === page
  const isLive = () => liveDate !== undefined && isNewest()

  /** The place of another day never counts, however long the phone looks for the new one. */
  function forgetOldPosition(today: number): void {
    if (locationInfo.data && startOfDay(locationInfo.data.updateTime) !== today) locationInfo.data = undefined
  }

  function updateSignData(): void {
    const now = dayjs().unix()
    forgetOldPosition(startOfDay(now))
    if (!isLive()) return
    signData.cursor = computeSignCursor(now, signData.timeline)
    updateSignSlots(signData.timeline, signData.cursor, now)

    if (currentDateUnix.value === liveDate && liveDate !== startOfDay(now)) {
      currentDateUnix.value = startOfDay(now)
      void refresh()
    }
  }

  let latestFix = 0

  /** After a failure the earlier position stays. */
  async function updateSignGPS({ silent = true } = {}): Promise<void> {
    if (!isLive()) return
    const { gps } = await getLocation(silent, 20, () => !page.isClosed)
    if (page.isClosed) return
    locationInfo.isFixed = Boolean(gps)
    if (!gps) return silent ? undefined : showToast(noPosition)

    const own = ++latestFix
    const updateTime = dayjs().unix()
    const result = await untilAnswered(question(geolocation, { gps }), () => own === latestFix && !page.isClosed)
    // In a dead spot the answer may come the next morning.
    if (own !== latestFix || startOfDay(updateTime) !== startOfDay()) return
    if (!succeeded(result)) return
    locationInfo.data = {
      amap: gps,
      address: result.response.data?.formatted_address,
      updateTime,
      // The day may come after the position.
      get places() {
        const slot = signData.cursor?.current ?? signData.timeline[0]
        return rankSignPlaces(slot?.signConfig?.signPlace ?? [], gps)
      },
    }
  }

  void day.reload()
  void updateSignGPS({ silent: false })
  repeatEvery(1000, updateSignData)
  repeatEvery(30_000, () => {
    if (isOutdated && day.state === 'failed') void day.reload()
    void updateSignGPS()
  })

  return { currentDateUnix, day, signData, locationInfo, chooseDay, showSigned, isUpToDate, updateSignGPS }
}

/** As long as the page lives, and at once when the phone wakes. It keeps to the clock's seconds, so that none is skipped. */
function repeatEvery(interval: number, work: () => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  function wait(): void {
    clearTimeout(timer)
    timer = setTimeout(run, interval - (Date.now() % 1000))
  }
  function run(): void {
    wait()
    work()
  }
  wait()
  onAppShow(run)
  onScopeDispose(() => clearTimeout(timer))
}
