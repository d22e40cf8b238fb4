import { config } from '@/base/config'

export interface FoundPicture {
  iconName: string
  url: string
}

const PAGE_SIZE = 16

export const canSearchPictures = () =>
  /^https:\/\//.test(config.iconSearchAddress) && !!config.iconSearchAppKey

/** One page of pictures for a text from the search service, and whether there are more. */
export async function searchPictures(text: string, page: number) {
  const query = new URLSearchParams({
    appkey: config.iconSearchAppKey,
    query: text,
    page: String(page),
    size: String(PAGE_SIZE),
  })
  const answer = await (await fetch(`${config.iconSearchAddress}?${query}`)).json()
  const { elements, pageCount } = answer.pages ?? {}
  if (!Array.isArray(elements)) throw new Error(`No list of pictures: ${JSON.stringify(answer)}`)
  return { pictures: elements as FoundPicture[], more: page < pageCount }
}
