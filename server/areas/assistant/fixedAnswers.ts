/*
 * Holds the replies that are the same for everyone, keyed by the exact question. The files they
 * point to are stored once, when the module loads, and each reply then reuses the resulting
 * address. The assistant adds these questions to its own and looks them up in the same way.
 */
import doors from '../../files/doors.webm?inline'
import machineRoom from '../../files/machineRoom.svg?raw'
import { voiceNote } from '../../orders/voiceNote'
import type { Fields } from '../../request'
import { store } from '../../uploads'

const rescue = '一、安抚被困乘客，确认轿厢位置。\n二、切断主电源并挂牌。\n三、盘车至平层后开门放人。'
/**
 * Built from the same string that is shown and spoken, so all three agree. The size sent later is
 * in UTF-8 bytes, so it is larger than the number of characters.
 */
const rescueFile = new File([rescue], '困人救援规程.txt', { type: 'text/plain; charset=utf-8' })

/**
 * Stored once, but used twice: as the machine room image and as the thumbnail of the film.
 */
const picture = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' })).url
/**
 * The inline import is a data URL, such as data:video/webm;base64,AAAA. The part after the comma
 * is the content, and base64 itself contains no comma, so the split cannot cut it.
 */
const film = store(new File([Buffer.from(doors.split(',')[1]!, 'base64')], '开门.webm', { type: 'video/webm' })).url

/**
 * Wraps a reply that is shown as it stands. Notices, errors and results below carry their own
 * outer type instead.
 */
const document = (data: Fields) => ({ type: 'document', data })

/** The answers that follow from no records, by their questions */
export const fixedAnswers: Record<string, Fields> = {
  困人了怎么救援: document({ type: 'text', text: rescue, speakText: rescue }),
  看看机房布置图: document({ type: 'image', image: picture, imageSize: 'full', speakText: '这是机房布置图' }),
  打开电梯列表: document({ type: 'redirect', target: '/pages/basic/elevator/index' }),
  隐私政策在哪里: document({
    type: 'weblink',
    title: '隐私政策',
    text: '我们如何收集和使用您的信息',
    link: { url: '/privacyPolicy.html' },
    speakText: '请点击链接查看',
  }),
  下载救援规程: document({
    type: 'file',
    text: rescueFile.name,
    src: store(rescueFile).url,
    fileSize: rescueFile.size,
  }),
  听听警铃的声音: document({ type: 'audio', src: voiceNote, autoPlay: true }),
  看看开门演示: document({ type: 'video', src: film, thumbnail: picture, thumbnailSize: 'vertical' }),
  说一句安全提醒: document({ type: 'speech', speakText: '进入底坑之前，请先按下急停开关。' }),
  你是谁: { type: 'notice', data: { type: 'text', text: '我是Pello，可以帮您查工单、电梯、考勤和资金。' } },
  今天天气怎么样: { type: 'error', data: { type: 'text', title: '抱歉，我还不会查天气' } },
  有什么新功能: { type: 'result', data: { type: { id: '650000000000000000000001', str: '系统-新功能' } } },
}
