import { shallowReactive } from 'vue'
import type { NodeType } from '@/model'
import { generateUuid } from '@/base/ids'
import { isDark, isLegible } from '@/base/legible'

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

const coloursOf = new Map<string, string[]>()

/** Whether an icon, which keeps its own colours, has parts that can't be told from something dark below it. */
export function isLostOn(grounds: readonly string[], markup: string): boolean {
  const dark = grounds.filter(isDark)
  if (!dark.length) return false
  let colours = coloursOf.get(markup)
  if (!colours) {
    // It may be the address of a picture.
    const written = markup.matchAll(/(?:#|%23)([\da-f]{6})\b/gi)
    coloursOf.set(markup, (colours = Array.from(written, ([, digits]) => `#${digits}`)))
  }
  return colours.some((colour) => dark.some((ground) => !isLegible(colour, ground, 'mark')))
}
