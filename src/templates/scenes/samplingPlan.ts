/*
 * Puts the steps and lines of the sampling scene into a titled container that can be collapsed.
 */
import { angled, bold, ink, mist, white } from './looks'
import { lines, steps } from './sampling'
import type { Scene } from './scene'

/**
 * The column at 371 is the middle of the container, 40 + 662 / 2, so both have to move together.
 */
export default {
  title: '集中采样流程图（可折叠）',
  desc: '整个流程放在一个带标题的容器里，可以一键折叠',
  kind: 'PROCESS_DIAGRAM',
  size: [742, 1039],
  look: { ...white, color: ink },
  lineLook: { ...angled, ...bold },
  nodes: {
    plan: {
      type: 'COLLAPSE_RECTANGLE_CONTAINER',
      at: [40, 30],
      size: [662, 979],
      header: { title: '集中采样流程', fill: '#d7e5e8', height: 36 },
      look: mist,
    },
    ...steps(371, 115),
  },
  lines,
} satisfies Scene
