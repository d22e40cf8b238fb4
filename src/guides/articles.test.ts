/*
 * Turns the Chinese and English text of each listed article into HTML and compares the two, so
 * that a picture or heading anchor can't go missing in one language unnoticed.
 */
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { articleHtml } from '../../scripts/guides/articleHtml'
import { articles } from './articles'

const demos = 'public/ad/images/demos'
const body = (name: string, language: string) =>
  articleHtml(readFileSync(join('src/guides/articles', `${name}.${language}.md`), 'utf8'))
/**
 * Returns the first group of each match, so a pattern needs one even where only the count matters.
 */
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, found]) => found)
const picturesOf = (text: string) => all(text, /<img src="demo:([^"]+)"/g)

test.each(articles)('$name shows the same pictures in both languages, and has each of them', ({ name }) => {
  const [chinese, english] = ['zh', 'en'].map((language) => body(name, language))
  // Order and repetitions count as well.
  expect(picturesOf(english)).toEqual(picturesOf(chinese))
  expect(picturesOf(chinese).filter((picture) => !existsSync(join(demos, picture)))).toEqual([])
  for (const text of [chinese, english]) {
    const anchors = all(text, /<h\d><a name="([^"]+)"/g)
    // Equal counts mean that each heading opens with an anchor.
    expect(anchors).toHaveLength(all(text, /<(h\d)>/g).length)
    expect(new Set(anchors).size).toBe(anchors.length)
  }
})
