// Pictures of the article that introduces ZORVA.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from '../../setup.mjs'
import models from './models.mjs'

const folder = 'articles/intro/'
const demos = join(root, 'public/ad/images/demos')

/** A picture that the program shows elsewhere too. */
const shared = (file) => async () => readFileSync(join(demos, file))
/**
 * Makes a function that goes to a page as a guest, waits for `shown` to appear and captures
 * without naming an area. A page with several matches is fine, as the first one counts.
 */
const screen =
  (path, shown = '#app') =>
  async (studio) => {
    await studio.goTo(path, { width: 1280, height: 760, guest: true })
    await studio.page.locator(shown).first().waitFor()
    await studio.rest(1500)
    return studio.still()
  }

const drawings = ['arcAll', 'styleAll1', 'styleAll2', 'processAll', 'umlAll', 'modelClass', 'modelER']

/**
 * Each drawing name gives one entry: `arcAll` becomes `articles/intro/arcAll.png`, read from
 * `homeImg/arcAll.png` when called. The previews and downloads reuse the functions of `models.mjs`
 * itself, so renaming a key there leaves undefined here.
 */
export default {
  ...Object.fromEntries(drawings.map((name) => [`${folder}${name}.png`, shared(`homeImg/${name}.png`)])),
  [`${folder}codePreview.png`]: models['articles/ObjectModelDemo/previewCode.png'],
  [`${folder}sqlPreview.png`]: models['articles/DatabaseModelDemo/previewSql.png'],
  [`${folder}codeDownload.png`]: models['articles/ObjectModelDemo/downloadCode.png'],
  [`${folder}sqlDownload.png`]: models['articles/DatabaseModelDemo/downloadSql.png'],
  [`${folder}index.png`]: screen('/'),
  [`${folder}template.png`]: shared('pages/TemplatesMarket.png'),
  [`${folder}community.png`]: screen('/community.html'),
  [`${folder}myDrawing.png`]: shared('pages/MyDrawing.png'),
  [`${folder}workspace.png`]: shared('pages/DrawWorkspace.png'),
  [`${folder}guide.png`]: screen('/guide/quickStart.html', '#write'),
  [`${folder}cover.png`]: screen('/'),
}
