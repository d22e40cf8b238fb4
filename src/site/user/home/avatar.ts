import { USER_AVATAR } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { ExportUtil } from '@/canvas/ExportUtil'
import { t } from '@/plugins/locales'
import { UserSession } from '@/shell/session'

/** Three times as sharp as it is shown at most: the store is for drawings. */
const SIDE = 264

/** Lets the user pick a picture of himself. It stays on this machine. */
export function chooseAvatar() {
  ExportUtil.uploadImageFile(async (address) => {
    const picture = await square(address).catch(() => toast.warning(t('图片无法读取!')))
    if (picture && LocalStore.set(USER_AVATAR, picture)) UserSession.getUser().avatar = picture
  }, false)
}

/** The middle of a picture as a small JPEG. */
async function square(address: string) {
  const image = new Image()
  image.src = address
  await image.decode()
  // A vector picture may have no size of its own.
  const width = image.naturalWidth || SIDE
  const height = image.naturalHeight || SIDE
  const side = Math.min(width, height)
  const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE })
  const context = canvas.getContext('2d')!
  context.fillStyle = 'white'
  context.fillRect(0, 0, SIDE, SIDE)
  context.drawImage(image, (width - side) / 2, (height - side) / 2, side, side, 0, 0, SIDE, SIDE)
  return canvas.toDataURL('image/jpeg', 0.9)
}
