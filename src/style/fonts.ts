// The font families that texts can take: those of two tables that the machine has.
import { i18n } from '@/plugins/locales'
import type { Choice } from './controls'

export interface FontEntry {
  /** The family as styles name it. */
  code: string
  /** As the lists show it, in every language. */
  name: string
  locale: string
  desc: string
}

const chinese = `SimSun 宋体|SimHei 黑体|Microsoft JhengHei 微软正黑体|KaiTi 楷体|NSimSun 新宋体|FangSong 仿宋|PingFang SC 苹方|STHeiti 华文黑体|STKaiti 华文楷体|STSong 华文宋体|STFangsong 华文仿宋|STZhongsong 华文中宋|STHupo 华文琥珀|STXinwei 华文新魏|STLiti 华文隶书|STXingkai 华文行楷|Hiragino Sans GB 冬青黑体简|Lantinghei SC 兰亭黑-简|Hanzipen SC 翩翩体-简|Hannotate SC 手札体-简|Songti SC 宋体-简|Wawati SC 娃娃体-简|Weibei SC 魏碑-简|Xingkai SC 行楷-简|Yapi SC 雅痞-简|Yuanti SC 圆体-简|YouYuan 幼圆|LiSu 隶书|STXihei 华文细黑|FZYaoti 方正姚体|FZShuTi 方正舒体|Source Han Sans CN 思源黑体|Source Han Serif SC 思源宋体|WenQuanYi Micro Hei 文泉驿微米黑`
const western = `sans-serif|Arial|Helvetica|Lucida Family|Verdana|Tahoma|Trebuchet MS|Georgia|Times|Impact|Comic Sans MS|Time News Roman|Courier New|Hei|Monaco|simhei`

const entry = (code: string, name: string, locale: string): FontEntry => ({ code, name, locale, desc: '' })
const tables = new Map([
  [
    'zh-CN',
    chinese.split('|').map((row) => {
      const blank = row.lastIndexOf(' ')
      return entry(row.slice(0, blank), row.slice(blank + 1), 'zh-CN')
    }),
  ],
  [
    'en-US',
    western.split('|').map((code) => entry(code, code === 'sans-serif' ? 'Sans-serif' : code, 'en-US')),
  ],
])

const surface =
  typeof document === 'undefined'
    ? null
    : Object.assign(document.createElement('canvas'), { width: 100, height: 100 }).getContext('2d', {
        willReadFrequently: true,
      })

/** How the letter "a" looks in a family; in one that is missing, as in Arial. */
function sample(context: CanvasRenderingContext2D, families: string): Uint8ClampedArray {
  context.clearRect(0, 0, 100, 100)
  context.font = `100px ${families}`
  context.fillText('a', 50, 50)
  return context.getImageData(0, 0, 100, 100).data
}

let reference: Uint8ClampedArray | undefined

export function isFontInstalled(code: string): boolean {
  if (typeof code !== 'string') return false
  if (code.toLowerCase() === 'arial') return true
  if (!surface) return false
  if (!reference) {
    surface.textAlign = 'center'
    surface.textBaseline = 'middle'
    surface.fillStyle = 'black'
    reference = sample(surface, 'Arial')
  }
  // A name that the surface refuses leaves the font it had.
  surface.font = '100px Arial'
  const drawn = sample(surface, `${code}, Arial`)
  return drawn.some((byte, i) => byte !== reference![i])
}

const installed = new Map<string, FontEntry[]>()

/** Looked for once, when a list first wants them: that takes a while. */
function installedOf(locale: string): FontEntry[] {
  let entries = installed.get(locale)
  if (!entries) {
    entries = (tables.get(locale) ?? []).filter(({ code }) => isFontInstalled(code))
    installed.set(locale, entries)
  }
  return entries
}

/** The installed families for the language of the page; Chinese pages offer the western ones, too. */
export function getFontList(): FontEntry[] {
  const { locale } = i18n
  return locale.includes('CN') ? ['zh-CN', 'en-US'].flatMap(installedOf) : installedOf(locale)
}

/** The font of the page. */
export const defaultFont: Choice = { value: '', name: '默认字体' }

/** It comes first, then the same, each name written in its font. */
export const fontChoices = (): Choice[] => [
  defaultFont,
  ...getFontList().map(({ code, name }) => ({ value: code, text: name, style: { fontFamily: code } })),
]

/** What to call a style's family, also one that is a list of several: then the first that the machine has. */
export function fontName(family = ''): string {
  const entries = [...tables.values()].flat()
  const known = (code: string) => entries.find((entry) => entry.code === code)?.name
  const codes = family.split(',').map((code) => code.trim().replace(/^(['"])(.*)\1$/, '$2'))
  const code = codes.length > 1 ? (codes.find(isFontInstalled) ?? codes[0]) : codes[0]
  return known(code) ?? code
}
