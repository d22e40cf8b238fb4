// Lifelines and what they call, in the order in which it happens.
import { blue, dashed } from './looks'
import type { Scene, SceneLine, SceneNode } from './scene'

export interface Call {
  to: string
  text: string
  /** What comes back. */
  back: string
  inner: Call[]
}

export const call = (to: string, text: string, back: string, ...inner: Call[]): Call => ({
  to,
  text,
  back,
  inner,
})

const top = 30
const step = 35

/** `lifelines`: name and type of each, from left to right; the first one calls. */
export function sequence(
  lifelines: Record<string, string>,
  [left, apart]: [number, number],
  calls: Call[],
): Pick<Scene, 'nodes' | 'lines'> {
  const names = Object.keys(lifelines)
  const place = (name: string) => left + names.indexOf(name) * apart
  const active: Record<string, SceneNode> = {}
  const lines: SceneLine[] = []
  let y = top + 120

  /** The time in which somebody works: from the call to the answer. */
  function work(who: string, run: (id: string) => void) {
    const id = `${who}${Object.keys(active).length}`
    const from = y
    active[id] = { type: 'SEQUENCE_ACTIVATION' }
    run(id)
    active[id] = {
      type: 'SEQUENCE_ACTIVATION',
      at: [place(who) - 8, from - 8],
      size: [16, y - from + 16],
      look: blue,
    }
  }
  function make({ to, text, back, inner }: Call, caller: string, from: string) {
    const [out, into] = place(to) > place(from) ? ['right', 'left'] : ['left', 'right']
    work(to, (id) => {
      lines.push([`${caller}.${out}@${y}`, `${id}.${into}@${y}`, text])
      for (const next of inner) {
        y += step
        make(next, id, to)
      }
      y += step
      lines.push([`${id}.${into}@${y}`, `${caller}.${out}@${y}`, back, dashed])
    })
  }
  for (const first of calls) {
    work(names[0], (id) => make(first, id, names[0]))
    y += step + 12
  }

  // The editor lets all lines begin at one height: boxes are lower than pictures.
  const heads = names.map((name): [string, SceneNode] => {
    const drop = lifelines[name] === 'SEQUENCE_OBJECT' ? 35 : 0
    return [
      name,
      {
        type: `${lifelines[name]}_LIFE_LINE`,
        at: [place(name) - 60, top + drop],
        size: [120, y - top - drop],
        text: name,
      },
    ]
  })
  return { nodes: { ...Object.fromEntries(heads), ...active }, lines }
}
