import type { AnchorPosition, Point } from '@/geometry'
import type { AnchorPositionType } from '@/model'
import type { ConnectableElement } from './ConnectableElement'
import { ConnectorShape, ConnectorStatus } from './lineEnums'

/** An anchor dot of an element: a place where lines end. */
export class SvgElementConnector {
  name?: string
  pos: Point = { x: 0, y: 0 }
  shapeType = ConnectorShape.CIRCLE
  connectorStatus = ConnectorStatus.HIDDEN

  constructor(
    readonly parentElement: ConnectableElement,
    readonly id: string,
    public positionType: AnchorPositionType,
    public relativePosition?: AnchorPosition,
  ) {}
}
