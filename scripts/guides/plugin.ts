import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { articleHtml } from './articleHtml.ts'

/** Gives the page the guide's articles as markup: a text of src/guides/articles is turned into it when the page is built. */
export function guideArticles(): Plugin {
  return {
    name: 'guide-articles',
    load(id) {
      if (!/\/articles\/\w+\.(zh|en)\.md$/.test(id)) return undefined
      this.addWatchFile(id)
      return `export default ${JSON.stringify(articleHtml(readFileSync(id, 'utf8')))}`
    },
  }
}
