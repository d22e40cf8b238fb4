import { takeBestSides } from './bestSides'
import type { ConnectableElement } from './ConnectableElement'
import { joinCandidate } from './gestures/aimEnd'
import type { LineCanvas } from './LineCanvas'
import type { LineEnd } from './LineEnd'
import { announceConnection, limitRule, pairRule } from './refusals'
import type { SvgConnectorLine } from './SvgConnectorLine'

/** So near to an element, in page pixels, nobody leaves the end of a line loose: a hand slips, and guides move what it drags. */
const NEAR = 16

/** Leads a loose end to its candidate. */
export function joinLooseEnd(line: SvgConnectorLine, end: LineEnd) {
  // The end lies where it lay, but the way to it is another.
  line.line.list = []
  line.paint()
  takeBestSides(line)
  joinCandidate(line, end)
  line.paint()
}

/**
 * Elements that were put onto the loose end of a line from another one, or right beside it, take it as if it were led
 * there. Answers whether one did.
 */
export function takeLooseEnds(canvas: LineCanvas, elements: ConnectableElement[]): boolean {
  const closed = elements.filter((element) => element.box().isClosed)
  const reach = NEAR / (canvas.options.scale || 1)
  let taken = false
  for (const line of closed.length ? [...canvas.lines] : []) {
    const end = [line.start, line.end].find(({ element, other }) => !element && other.element)
    if (!end || !line.visible) continue
    const near = closed.filter((element) => element.distanceTo(end) <= reach && mayTake(line, end, element))
    const [element] = near.toSorted((a, b) => a.distanceTo(end) - b.distanceTo(end))
    if (!element) continue
    end.tempElement = element
    end.auto = true
    joinLooseEnd(line, end)
    if (canvas.drawingLine === line) canvas.drawingLine = undefined
    announceConnection(canvas, { source: line.start.element, target: line.end.element, line })
    taken = true
  }
  return taken
}

function mayTake(line: SvgConnectorLine, end: LineEnd, element: ConnectableElement): boolean {
  const far = end.other.element!
  const [source, target] = end.side === 'start' ? [element, far] : [far, element]
  return element !== far && !pairRule(line.canvas, source.id, target.id) && !limitRule(source, target, line)
}
