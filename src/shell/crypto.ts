import { ecb } from '@noble/ciphers/aes.js'
import { md5, sha1 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { config } from '@/base/config'

const byName = new Intl.Collator('en').compare
const utf8 = new TextDecoder('utf-8', { fatal: true })

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0))
const upperHex = (bytes: Uint8Array) => bytesToHex(bytes).toUpperCase()

/** The forms that the web service speaks. `key` is the signing key, 16 letters and digits. */
export class CryptoUtil {
  /** The signature of a call's parameters at a time in milliseconds. */
  static signSHA1Hex(params: object, timestamp: number, key = config.signKey): string {
    const text = CryptoUtil.sortAndMontage(params, key)
    return upperHex(sha1(utf8ToBytes(`${key}${timestamp}${text}${timestamp}${key}`)))
  }

  /** The parameters in order, as they are signed: encrypted values by their plain content, without lists and empty values. */
  static sortAndMontage(params: object, key = config.signKey): string {
    return Object.entries(params)
      .filter(([, value]) => value !== undefined && value !== null && value !== '' && !Array.isArray(value))
      .map(([name, value]) => [`req.${name}`, String(value)] as const)
      .sort(([a], [b]) => byName(a, b))
      .map(([name, text]) => name + (CryptoUtil.isBase64Str(text) ? CryptoUtil.decrypt(text, key) : text))
      .join('')
  }

  static isBase64Str(text: string): boolean {
    if (!text.trim()) return false
    try {
      return btoa(atob(text)) === text
    } catch {
      return false
    }
  }

  /** Without a usable key nothing may leave: the result is empty then. */
  static encrypt(text: string, key = config.signKey): string {
    if (key.length !== 16) return ''
    return toBase64(ecb(utf8ToBytes(key)).encrypt(utf8ToBytes(text)))
  }

  /** A text that is not encrypted with the key comes back as it is. */
  static decrypt(text: string, key = config.signKey): string {
    try {
      return utf8.decode(ecb(utf8ToBytes(key)).decrypt(fromBase64(text))) || text
    } catch {
      return text
    }
  }

  static signMD5Hex(text: string): string {
    return upperHex(md5(utf8ToBytes(text)))
  }

  /** Stars in place of the middle half. */
  static maskData(text: string): string {
    const n = text?.length
    if (!n) return text
    return text.slice(0, n / 4) + '*'.repeat(Math.ceil(n / 2)) + text.slice(Math.floor((3 * n) / 4))
  }
}
