// Drives the development page Canvas in a comparison with other editors: see README.md beside it.
export const name = 'ZORVA'
export const nodes = '.flow-container > .component'
export const lines = '.flow-container > div:has(> .line-line)'
export const partial = true

export async function mount() {
  while (!window.canvas) await new Promise(requestAnimationFrame)
}
export const convert = (drawing) => window.documentOf(drawing)
/** As in the workspace, the first undo state is taken once the drawing shows. Nothing is stored. */
export const open = (text) =>
  window.canvas.recoverDataFromJsonObj(JSON.parse(text), false, false, (canvas) =>
    canvas.later(() => canvas.pushState(), 50),
  )
export const save = () => window.canvas.generateExportData()
export const select = (ids) => {
  const chosen = new Set(ids)
  window.canvas.selectNodes(window.canvas.data.nodes.filter(({ data }) => chosen.has(data.content)))
}
