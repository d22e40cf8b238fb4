import type { ConnectorStatus } from './lineEnums'
import { ElementStatus } from './lineEnums'
import type { LineCanvas } from './LineCanvas'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { SvgElementConnector } from './SvgElementConnector'

/** A node as the lines see it: its anchor dots, its lines and the rules for them. */
export class ConnectableElement {
  status = ElementStatus.NORMAL
  source = false
  target = false
  maxOutConnectLineCount = -1
  maxInConnectLineCount = -1
  connectors: SvgElementConnector[] = []
  inConnectorLines: SvgConnectorLine[] = []
  outConnectorLines: SvgConnectorLine[] = []

  constructor(
    readonly id: string,
    readonly canvas: LineCanvas,
  ) {}

  /** Every hidden dot takes the status. */
  showConnectors(_status?: ConnectorStatus) {}
  hideConnectors(_keepHovered = false) {}
}
