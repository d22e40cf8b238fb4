import { config, isDesktopBuild } from '@/base/config'

const outsideProtocols = ['http:', 'https:', 'mailto:']

/**
 * Where an address opens. The page and the web service are at home: on the desktop they stay in the one
 * window, which has no way back from a foreign page. Whatever is neither a page nor a mail is refused.
 */
export function linkTarget(address: string, here = location.href, desktop = isDesktopBuild) {
  let url: URL
  try {
    url = new URL(address, here)
  } catch {
    return 'refused'
  }
  const service = new URL(`${config.serviceUrl.replace(/\/$/, '')}/`, here)
  const isOwn = sameSite(url, new URL(here))
  const isService = sameSite(url, service) && `${url.pathname}/`.startsWith(service.pathname)
  if (desktop && (isOwn || isService)) return 'here'
  if (isOwn) return 'own window'
  return outsideProtocols.includes(url.protocol) ? 'outside' : 'refused'
}

/** Whether an address from outside leads to a page: of the web, or of the program. */
export function isWebAddress(address: string) {
  const url = URL.canParse(address, location.href) && new URL(address, location.href)
  return url && ['http:', 'https:', location.protocol].includes(url.protocol)
}

const sameSite = (a: URL, b: URL) => a.protocol === b.protocol && a.host === b.host

/** A press with the wheel or Ctrl would open a second window, which the desktop program has not. */
function stayInWindow(event: MouseEvent) {
  const { button, ctrlKey, metaKey, shiftKey, target } = event
  const link = target instanceof Element && target.closest<HTMLAnchorElement>('a[href]')
  const opensAnother = button === 1 || (!button && (ctrlKey || metaKey || shiftKey))
  if (!link || !opensAnother || linkTarget(link.href) !== 'here') return
  event.preventDefault()
  event.stopPropagation()
  location.assign(link.href)
}

/** Puts the rule into the page's own way of opening links. */
export function installLinkRule() {
  if (isDesktopBuild)
    for (const press of ['click', 'auxclick'] as const) addEventListener(press, stayInWindow, true)
  const openWindow = window.open.bind(window)
  window.open = (address = '', target, features) => {
    console.log('open url: ', String(address))
    if (!address) return openWindow(address, target, features)
    switch (linkTarget(String(address))) {
      case 'here':
        location.assign(address)
        return window
      case 'own window':
        // With its opener the new window starts with a copy of this page's own store: screens hand drawings over there.
        return openWindow(address, target, features)
      case 'outside':
        return openWindow(address, target, features ? `${features},noopener` : 'noopener')
      default:
        return null
    }
  }
}
