import type { NodeTypeGroup } from '../nodeTypeGroup'

/** Icon types with consecutive values, which are stored in drawings and never change. */
export interface IconRun {
  category: NodeTypeGroup
  /** value of the first icon */
  first: number
  /** one icon a line: its member name and, where it differs, the name under which it is shown */
  icons: string
}
