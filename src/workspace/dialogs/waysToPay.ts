import { config } from '@/base/config'
import type { Phrase } from '@/plugins/locales'

interface WayToPay {
  /** To be translated. */
  name: Phrase
  picture: string
  url?: string
}

const { wechatPayPicture, alipayPicture, paypalPicture, paypalUrl } = config

const all: WayToPay[] = [
  { name: '1. 微信扫码', picture: wechatPayPicture },
  { name: '2. 支付宝扫码', picture: alipayPicture },
  { name: '3. Paypal', picture: paypalPicture, url: paypalUrl },
]
/** How users can thank the makers, as far as the settings say. */
export const waysToPay = all.filter(({ picture, url }) => picture || url)
