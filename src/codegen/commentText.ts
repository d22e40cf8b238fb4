// Remarks come from drawings that others may have made: as text of a comment they must not end it.

type Text = (text: string, lead?: string) => string

/** Further lines begin with `lead`. */
const inLines: Text = (text, lead = '') => text.replace(/\r\n?|\n/g, `\r\n${lead}`)

const comment: Text = (text, lead) => inLines(text.replaceAll('*/', '* /'), lead)

/** Java reads \u and four digits as a sign even here, and refuses others after \u. */
const javaComment: Text = (text, lead) => comment(text.replaceAll('\\u', '\\ u'), lead)

/** For Python texts between three apostrophes. */
const docstring: Text = (text, lead) =>
  inLines(text.replaceAll('\\', '\\\\').replaceAll("'''", "''\\'"), lead)

export const commentText = { comment, javaComment, docstring }
