// Drives the development page Canvas in a comparison with other editors: see README.md beside it.
export const name = 'ZORVA'
export const nodes = '.flow-container > .component'
export const lines = '.flow-container > div:has(> .line-line)'
export const partial = true

export async function mount() {
  while (!window.canvas) await new Promise(requestAnimationFrame)
}
export const convert = (drawing) => window.documentOf(drawing)
export const open = (text) => window.canvas.recoverDataFromJsonObj(JSON.parse(text), false)
export const save = () => window.canvas.generateExportData()
export const select = (ids) => {
  const chosen = new Set(ids)
  window.canvas.selectNodes(window.canvas.data.nodes.filter(({ data }) => chosen.has(data.content)))
}
