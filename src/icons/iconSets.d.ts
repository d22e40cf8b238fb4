/** The pictures of the vendor icons, drawn when the page is built. */
declare module 'virtual:icon-sets' {
  /** The sets by the names of their categories; each is loaded by itself. */
  export const iconSets: Record<string, () => Promise<{ icons: Record<string, string> }>>
}
