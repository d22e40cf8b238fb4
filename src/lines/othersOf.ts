import type { Area } from '@/geometry'
import type { ConnectableElement } from './ConnectableElement'
import type { SvgConnectorLine } from './SvgConnectorLine'

/**
 * The shapes that a line should not run through: it may cross containers, messages cross lifelines. What lies under one
 * of its ends or on it is not in the way.
 */
export function othersOf({ canvas, start, end }: SvgConnectorLine): Area[] {
  const ends = [start, end].flatMap(({ aim }) => aim?.area() ?? [])
  const isSolid = (element: ConnectableElement) => {
    const { isClosed, isTimeline } = element.box()
    return isClosed && !isTimeline && !element.isBar
  }
  return [...canvas.elements.values()]
    .filter(isSolid)
    .map((element) => element.area())
    .filter((area) => !ends.some((box) => overlap(area, box)))
}

export const overlap = (a: Area, b: Area) =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom
