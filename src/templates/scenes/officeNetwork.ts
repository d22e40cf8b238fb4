/*
 * Draws an office network from the internet down to six desks. `icon` puts a device and its name
 * into the shared `nodes`, and the lines refer to the devices by name. The desks come from one
 * table that yields both their icons and their lines to the switch.
 */
import { DashedLineType } from '@/model'
import { angled, headless, ink, straight, stroke } from './looks'
import { beside, text } from './parts'
import type { Scene, SceneLine, SceneNode } from './scene'

const nodes: Record<string, SceneNode> = {}
/** An icon with its name below it, or beside it where a line leaves downwards. */
function icon(name: string, type: string, x: number, y: number, isInColumn = false) {
  nodes[name] = { type, mid: [x, y], size: [64, 56] }
  // With icons of 64 by 56, 48 to the side or 44 below leaves 16 between the edge of the icon and
  // the point where the name is placed.
  nodes[`${name}文字`] = isInColumn ? beside(x + 48, y, name) : text(x, y + 44, name)
}

nodes['互联网'] = { type: 'COMPUTE_CLOUD', mid: [499, 90], size: [90, 76], look: { color: stroke } }
// Stands above the cloud because lines use its left, right and bottom sides.
nodes['互联网文字'] = text(499, 36, '互联网')
icon('手机', 'CELLULAR_PHONE', 90, 90)
icon('基站', 'RADIO_TOWER', 270, 90)
icon('官网服务器', 'CISCO_WWW_SERVER', 840, 90)
icon('光猫', 'MODEM', 499, 215, true)
icon('路由器', 'ROUTER', 499, 330, true)
icon('访客笔记本', 'LAPTOP', 190, 330)
icon('核心交换机', 'WORKGROUP_SWITCH', 499, 445, true)

const desks = {
  前台: 'PC',
  研发一: 'WORKSTATION',
  研发二: 'WORKSTATION',
  设计: 'WORKSTATION',
  财务: 'PC',
  人事: 'PC',
}
// The desks run from 84 to 914, whose middle is 499, the column of the switch that feeds them.
Object.entries(desks).forEach(([name, type], i) => icon(name, type, 84 + i * 166, 590))

const wireless = { dashedLineType: DashedLineType.BIG_SMALL_DOT }

/**
 * In the desk lines `angled` brings an arrow head of its own, so `headless` has to come after it.
 */
export default {
  title: '办公室网络拓扑图',
  desc: '从互联网到每张办公桌，无线连接用点划线',
  kind: 'PLAIN_FREE_STYLE',
  order: -1,
  size: [998, 673],
  look: { color: ink },
  lineLook: { ...straight, ...headless },
  nodes,
  lines: [
    ['手机.right', '基站.left', '', wireless],
    ['基站.right', '互联网.left'],
    ['互联网.right', '官网服务器.left'],
    ['互联网.bottom', '光猫.top'],
    ['光猫.bottom', '路由器.top'],
    ['路由器.left', '访客笔记本.right', '', wireless],
    ['路由器.bottom', '核心交换机.top'],
    ...Object.keys(desks).map((name): SceneLine => [
      '核心交换机.bottom',
      `${name}.top`,
      '',
      { ...angled, ...headless },
    ]),
  ],
} satisfies Scene
