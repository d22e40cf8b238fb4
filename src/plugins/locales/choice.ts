/** Where the browser keeps the language that the user has chosen, as bare text. */
export const LOCALE = 'locale'

export function chosenLocale(): string | null {
  try {
    return typeof document === 'undefined' ? null : localStorage.getItem(LOCALE)
  } catch {
    return null // storage is closed to this page
  }
}
