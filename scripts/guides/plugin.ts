import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { articleHtml } from './articleHtml.ts'

/** Gives the page the guide's articles and the legal documents as markup, made when the page is built. */
export function guideArticles(): Plugin {
  return {
    name: 'guide-articles',
    load(id) {
      if (!/\/(articles\/\w+\.(zh|en)|legal\/\w+)\.md$/.test(id)) return undefined
      this.addWatchFile(id)
      return `export default ${JSON.stringify(articleHtml(readFileSync(id, 'utf8')))}`
    },
  }
}
