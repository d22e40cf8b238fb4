import { shallowReactive } from 'vue'
import type { NodeType } from '@/model'
import { generateUuid } from '@/base/ids'

/** Markup of the vendor icons by node type. The icon sets enter theirs when they load; views that wait then show it. */
export const presetGraphIcons = shallowReactive(new Map<NodeType, string>())

/** The name of the gradient in every icon that has one. */
export const GRADIENT = 'linearGradient-1'
const parsed = new Map<string, Element>()

/** The picture as an element of its own, whose gradient no other icon of the page shares. */
export function vendorIcon(markup: string, nodeId?: string): Element {
  let original = parsed.get(markup)
  if (!original) {
    const template = document.createElement('template')
    // A title would show as the icon's own tooltip.
    template.innerHTML = markup.replace(/<(\/?)title/g, '<$1titleInfo')
    parsed.set(markup, (original = template.content.firstElementChild!))
  }
  const icon = original.cloneNode(true) as Element
  const gradient = icon.querySelector(`#${GRADIENT}`)
  if (!gradient) return icon
  let id = `${nodeId}${GRADIENT}`
  if (!nodeId || document.getElementById(id)) id = generateUuid() + GRADIENT
  gradient.id = id
  for (const element of icon.querySelectorAll(`[fill="url(#${GRADIENT})"]`))
    element.setAttribute('fill', `url("#${id}")`)
  return icon
}
