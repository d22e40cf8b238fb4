import { shallowReactive } from '@vue/reactivity'
import { chosenLocale } from './choice'
import type { english } from './english'

/** A Chinese text (or a code) that the English dictionary has, too. */
export type Phrase = keyof typeof english

/**
 * The line layer names its refusals by codes; every other text is written in Chinese where it is used, but for a "no"
 * that leads on: 否 is "Cancel" in English.
 */
const chinese = {
  NO: '否',
  NOT_ALLOW_LINE_TO_SELF: '不允许使用连线连接组件自己！',
  EXISTS_SAME_LINE_IN_ELEMENTS: '两组件间同样的连线已存在！',
  EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS: '同样的连线已存在！',
  LINE_IN_MAX_LIMIT: '已达到组件引入连线数上限',
  LINE_OUT_MAX_LIMIT: '已达到组件引出连线数上限',
  FORCE_CONNECT_LINE: '被主动禁止了连接',
  FORCE_DISCONNECT_LINE: '被主动禁止了释放连接',
}

/** The language of the system: what holds while the user has chosen none. */
export function systemLocale(): string {
  // Outside a page (tests, scripts) texts stay as they are written.
  if (typeof document === 'undefined') return 'zh-CN'
  return navigator.language?.toLowerCase().startsWith('zh') ? 'zh-CN' : 'en-US'
}

export const i18n = shallowReactive({ locale: chosenLocale() || systemLocale() })

const dictionaries = new Map<string, Map<string, string>>([['zh-CN', new Map(Object.entries(chinese))]])

/** Has to be done before the first text is shown. Only what is read is loaded: in another language a page starts again. */
export async function loadTexts() {
  if (i18n.locale !== 'en-US') return
  const { english } = await import('./english')
  dictionaries.set('en-US', new Map(Object.entries(english)))
}

/** The text to show for a Chinese source text, which is looked up as it stands, blanks included. */
export const t = (phrase: Phrase | ''): string => translate(phrase)

/** The same for texts that may be a user's own or a product's name: these stay as they are. */
export function translate(text: string): string {
  return dictionaries.get(i18n.locale)?.get(text) ?? dictionaries.get('zh-CN')!.get(text) ?? text
}
