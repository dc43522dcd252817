/*
 * Answers small requests about the member who is signed in: the permitted ways to upload, the push
 * id, which must be present, and a new portrait, whose URL is kept on the member.
 */
import { type Operations, refuse } from '../operation'
import { store } from '../uploads'

const albumAndCamera = { id: '5b1504ea1dbdbe0a797bf4bd', str: '拍照和相册' }

export default function staff(): Operations {
  return {
    '/weixin/staff/findClient': () => ({ isQrcode: false, uploadType: albumAndCamera }),
    '/weixin/staff/editAppPushCid': ({ data }) => (data.cid ? null : refuse('缺少推送标识')),
    '/weixin/staff/uploadHeadimgurl': ({ staff: member, files: [file] }) => {
      member.headimgurl = file ? store(file).url : refuse('请选择图片')
      return member.headimgurl
    },
  }
}
