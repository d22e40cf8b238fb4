import MarkdownIt, { type Token } from 'markdown-it'

// An article is written in Markdown, with three things more:
// - a heading may end with the name of its anchor: ## 1. Introduction {#header-n0}
// - pictures lie under the folder of the guide's pictures: ![what it shows](guides/QuickStart/Move.gif)
// - {{webSite}} stands for a setting of the page, also as the address of a link or picture: [ZORVA]({{webSite}})

const markdown = new MarkdownIt({ breaks: false })
const setting = /\{\{(\w+)\}\}/
const settings = new RegExp(setting, 'g')
const anchor = / *\{#([\w-]+)\}$/

markdown.core.ruler.push('article', ({ tokens }) => {
  tokens.forEach((token, i) => {
    if (tokens[i - 1]?.type === 'heading_open') nameAnchor(token)
    token.children?.forEach((part, at, parts) => {
      if (part.type === 'image') markPicture(part)
      else if (part.type === 'link_open') markLink(part, parts[at + 1].content)
    })
  })
})

/** The name at the end of a heading becomes its first child. */
function nameAnchor(heading: Token) {
  const last = heading.children?.at(-1)
  const name = last && anchor.exec(last.content)?.[1]
  if (!name) return
  last.content = last.content.replace(anchor, '')
  const { Token } = new markdown.core.State('', markdown, {})
  const [open, close] = [new Token('anchor_open', 'a', 1), new Token('anchor_close', 'a', -1)]
  open.attrSet('name', name)
  open.attrSet('class', 'md-header-anchor ')
  heading.children!.unshift(open, close)
}

function markPicture(picture: Token) {
  const [address, name] = setting.exec(decodeURI(String(picture.attrGet('src')))) ?? []
  if (address) picture.attrs = [['data-picture', name], ...picture.attrs!.filter(([key]) => key !== 'src')]
  else picture.attrSet('src', `demo:${picture.attrGet('src')}`)
  picture.attrSet('referrerpolicy', 'no-referrer')
}

/** Addresses that are written out may break anywhere and open a window of their own; those from settings are filled in later. */
function markLink(link: Token, text: string) {
  const address = decodeURI(String(link.attrGet('href') ?? ''))
  if (address === text || address === `mailto:${text}`) {
    link.attrSet('target', '_blank')
    link.attrSet('class', 'url')
  }
  if (address.includes('{{')) {
    link.attrs = link.attrs!.filter(([name]) => name !== 'href')
    link.attrSet('data-address', address)
  }
}

markdown.renderer.rules.text = (tokens, i) =>
  markdown.utils
    .escapeHtml(tokens[i].content)
    .replaceAll(settings, (_, name: string) => `<span data-setting="${name}"></span>`)

markdown.renderer.rules.fence = (tokens, i) =>
  `<pre class="md-fences md-end-block ty-contain-cm modeLoaded" lang="" spellcheck="false">${markdown.utils.escapeHtml(tokens[i].content)}</pre>\n`

/** The markup of an article's text. */
export const articleHtml = (text: string) => markdown.render(text)
