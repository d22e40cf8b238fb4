import { config } from '@/base/config'

interface WayToPay {
  /** To be translated. */
  name: string
  picture: string
  url?: string
}

const { wechatPayPicture, alipayPicture, paypalPicture, paypalUrl } = config

/** How users can thank the makers, as far as the settings say. */
export const waysToPay = [
  { name: '1. 微信扫码', picture: wechatPayPicture },
  { name: '2. 支付宝扫码', picture: alipayPicture },
  { name: '3. Paypal', picture: paypalPicture, url: paypalUrl },
].filter(({ picture, url }: WayToPay) => picture || url) as WayToPay[]
