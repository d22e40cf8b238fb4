/** Puts a text into the system's clipboard; says whether it got there. */
export async function copyText(text: string): Promise<boolean> {
  // Browsers offer it only to pages of a secure origin.
  if (navigator.clipboard?.writeText) {
    return navigator.clipboard.writeText(text).then(
      () => true,
      () => false,
    )
  }
  const area = document.createElement('textarea')
  area.value = text
  Object.assign(area.style, { position: 'absolute', left: '-999999px', top: '-999999px', opacity: '0' })
  // A dialog takes the focus back from anything outside of it.
  const before = document.activeElement
  const home = before?.closest('[role="dialog"]') ?? document.body
  home.append(area)
  area.focus()
  area.select()
  try {
    return document.execCommand('copy')
  } finally {
    area.remove()
    if (before instanceof HTMLElement) before.focus()
  }
}
