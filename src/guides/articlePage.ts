import { defineComponent, h } from 'vue'
import { config, type Config } from '@/base/config'
import { LocaleUtil } from '@/base/locale'
import { articles } from './articles'

const texts = import.meta.glob<{ default: string }>('./articles/*.md')

/** Loads the page of an article: its text in the reader's language comes with it. */
export async function articlePage(name: string) {
  const language = LocaleUtil.isChinese() ? 'zh' : 'en'
  const [{ default: page }, { default: text }] = await Promise.all([
    import('./GuideArticlePage.vue'),
    texts[`./articles/${name}.${language}.md`](),
  ])
  const article = articles.find((one) => one.name === name)!
  const html = fillSettings(text)
  // This one text takes the whole width of the page.
  const wide = name === 'UseComponent' && language === 'en'
  return defineComponent(() => () => h(page, { article, html, wide }))
}

/**
 * Puts addresses from the settings into a text. Where one is empty, a link to it is plain text, and the list item or
 * paragraph that names or shows it is left out.
 */
export function fillSettings(text: string): string {
  const body = document.createElement('template')
  body.innerHTML = text
  for (const link of body.content.querySelectorAll('a[data-address]')) {
    let filled = true
    const address = link.getAttribute('data-address')!.replace(/\{\{(\w+)\}\}/g, (_, name: string) => {
      const value = config[name as keyof Config]
      filled &&= !!value
      return value
    })
    if (filled) link.setAttribute('href', address)
    else link.replaceWith(...link.childNodes)
  }
  for (const picture of body.content.querySelectorAll('[data-picture]')) {
    const address = config[picture.getAttribute('data-picture') as keyof Config]
    if (address) picture.setAttribute('src', address)
    else leaveOut(picture)
  }
  for (const place of body.content.querySelectorAll('[data-setting]')) {
    const value = config[place.getAttribute('data-setting') as keyof Config]
    if (value) place.replaceWith(value)
    else leaveOut(place)
  }
  return body.innerHTML
}

/** With the list or quotation that has nothing else. */
function leaveOut(element: Element) {
  let place: HTMLElement | null = element.closest('li') ?? element.closest('p')
  while (place?.parentElement?.childElementCount === 1) place = place.parentElement
  place?.remove()
}
