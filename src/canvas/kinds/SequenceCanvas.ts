import type { SvgConnectorLine } from '@/lines'
import { type FlowNode, LifelineContainerNode, SequenceActivationNode } from '@/nodes'
import { equalHorizotalMiddleDistance } from '../align'
import type { FlowConnector } from '../FlowConnector'
import { findNodeById } from '../lookup'
import { waitingLine } from '../nodeCommands'
import { selectWithoutHandles } from '../selection'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** The least gap between activations of one lifeline, and between the heads of lifelines. */
const minGap = 20
/** How far an activation reaches beyond a message that arrives near its end. */
const margin = 10

interface Message {
  line: SvgConnectorLine
  start?: SequenceActivationNode
  end: SequenceActivationNode
}

/** Sequence diagrams: lifelines stand evenly, messages run level. Every new message puts them in order. */
export class SequenceCanvas extends BeautyDrawCanvas {
  override lineConnected({ data }: FlowConnector) {
    if (data.preNodeId && data.nextNodeId) this.layOut(this.data!.nodes)
  }

  /** An activation has no name: what is typed next is that of the message. */
  override autoConnectNextNode(node: FlowNode) {
    const line = waitingLine(this)
    super.autoConnectNextNode(node)
    if (line && node instanceof SequenceActivationNode) selectWithoutHandles(this, line.id)
  }

  override layOut(nodes: FlowNode[]) {
    const all = nodes.filter((node) => node instanceof LifelineContainerNode)
    // One inside another can't be as wide as that one, too.
    const lifelines = all.filter((node) => !all.some((other) => node.isChildOf(other)))
    if (!lifelines.length) return
    equalLifeLineWidthHeight(lifelines)
    const gap = equalHorizotalMiddleDistance(this, false, [...lifelines])
    // One that was put between others found no room: 0 asks for a gap in the usual range.
    if (lifelines.length > 2 && gap < minGap) equalHorizotalMiddleDistance(this, false, [...lifelines], 0)
    alignHeaderBottom(lifelines)
    // Levelling a message can push activations into each other, and parting those tilts messages.
    for (let round = 0; round < 3; round++) {
      for (const { nodes } of lifelines) this.fixedMinDistance(nodes)
      this.beautyLines()
    }
    equalLifeLineWidthHeight(lifelines)
    // A participant that came later, or changed places, stands behind the messages that pass it.
    const passed = lifelines.flatMap((lifeline) => [lifeline, ...lifeline.getAllSubNodes()])
    const layer = Math.max(...passed.map(({ data }) => data.style.zIndex ?? 0))
    for (const message of this.data!.connectors) message.updateZIndex(layer)
  }

  /** Moves activations that overlap the one above them below it, with the messages that arrive at them. */
  private fixedMinDistance(activations: FlowNode[]) {
    const sorted = [...activations].sort((a, b) => bottomOf(a) - bottomOf(b))
    sorted.forEach((node, index) => {
      const above = index && bottomOf(sorted[index - 1])
      if (node.data.style.y >= above) return
      node.move({ y: above + minGap }, { quiet: true })
      this.lineLineInstance?.followNodes()
      const { y } = node.data.style
      for (const line of this.lineLineInstance?.getNodeRelativeLines(false, node.id) ?? []) {
        if (line.endElement?.id !== node.id || line.yStart >= y) continue
        const start = findNodeById(this, line.startElement?.id ?? '')
        if (start) this.reachTo(start, y + 4)
        line.updateStartConnectorPos(undefined, start ? percentOf(start, y + 4) : y + 4)
      }
    })
  }

  /** Makes messages between lifelines level, in their order. Activations grow to where they leave and arrive. */
  private beautyLines() {
    const layer = this.lineLineInstance
    if (!layer) return
    layer.followNodes()
    /** What each activation had last. */
    const last = new Map<FlowNode, Message & { y: number }>()
    for (const message of this.messages()) {
      const { line, start, end } = message
      const { yStart } = line
      const isLevel = Math.abs(line.yEnd - yStart) <= 1
      const [before, beforeEnd] = [start && last.get(start), last.get(end)]
      let y = Math.max(yStart, before?.y ?? yStart, beforeEnd?.y ?? yStart)
      // An answer that would lie on its question goes below it.
      if (before && before === beforeEnd && !(isLevel && y === yStart)) y = Math.max(y, before.y + minGap)
      if (start) this.reachTo(start, y)
      this.reachTo(end, y)
      if (y !== yStart) line.updateStartConnectorPos(undefined, start ? percentOf(start, y) : y)
      if (y !== yStart || !isLevel) line.updateEndConnectorPos(undefined, percentOf(end, y))
      const leveled = { ...message, y }
      if (start) last.set(start, leveled)
      last.set(end, leveled)
    }
  }

  /** The messages between lifelines, from the top. */
  private messages(): Message[] {
    const activations = this.data!.nodes.filter((node) => node instanceof SequenceActivationNode)
    const find = (id?: string) => activations.find((node) => node.id === id)
    const lines = this.lineLineInstance!.getNodeRelativeLines(true, ...activations.map(({ id }) => id))
    return lines
      .map((line) => ({ line, start: find(line.startElement?.id), end: find(line.endElement?.id)! }))
      .filter(({ line, start, end }) => {
        if (!end || start === end || Math.abs(line.yEnd - line.yStart) >= 300) return false
        return !start?.holder || start.getRootActorNode() !== end.getRootActorNode()
      })
      .sort((a, b) => middle(a.line) - middle(b.line))
  }

  /** Grows an activation until a message at a height meets its side. The others stay where they are. */
  private reachTo(node: FlowNode, y: number) {
    const [top, bottom] = [node.data.style.y, bottomOf(node)]
    if (y >= bottom) node.resize({ height: y + margin - top }, { quiet: true })
    else if (y <= top) node.resize({ y: y - margin, height: bottom - y + margin }, { quiet: true })
    this.lineLineInstance?.followNodes()
  }
}

const middle = ({ yStart, yEnd }: SvgConnectorLine) => (yStart + yEnd) / 2

const bottomOf = ({ data: { style } }: FlowNode) => style.y + style.height

const percentOf = ({ data: { style } }: FlowNode, y: number) => ((y - style.y) / style.height) * 100

/** Gives all the width of the widest, and below their headers the height of the tallest. */
function equalLifeLineWidthHeight(lifelines: LifelineContainerNode[]) {
  const width = Math.max(...lifelines.map((lifeline) => lifeline.width()))
  const body = Math.max(...lifelines.map((lifeline) => lifeline.height() - lifeline.headerSize()))
  for (const lifeline of lifelines) {
    lifeline.resize({ width, height: body + lifeline.headerSize() }, { quiet: true })
  }
}

/** All lines begin at one height, however tall the headers are. */
function alignHeaderBottom(lifelines: LifelineContainerNode[]) {
  const line = lifelines[0].data.style.y + lifelines[0].headerSize()
  for (const lifeline of lifelines) lifeline.move({ y: line - lifeline.headerSize() }, { quiet: true })
}
