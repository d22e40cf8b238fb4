/*
 * Template rows for Venn diagrams, all built by one function and differing just in fill and
 * height.
 */
import type { NodeTypeRepo, TemplateRow } from '../template'

/**
 * The width is fixed at 200, so the height decides the form. The partial opacity lets overlapping
 * areas show through, and the empty container still makes the shape one that holds nodes.
 */
const round = (fill: string, height: number): TemplateRow => ({
  shape: 'TEXT',
  size: [200, height],
  fill,
  style: { opacity: 0.6, border: { size: 0, radiusType: 'PERCENT', radiusValue: 50 } },
  current: { opacity: 0.5, border: { size: 0 } },
  container: {},
})
/**
 * As high as it is wide, hence a circle.
 */
const circle = (fill: string) => round(fill, 200)
/**
 * With 120 against 200 the same 50 percent radius gives an ellipse.
 */
const ellipse = (fill: string) => round(fill, 120)

/** Circles and ellipses of Venn diagrams. */
export const VennNodeTypeRepo: NodeTypeRepo = {
  VENN_RED_CIRCLE: circle('#FF1900'),
  VENN_LIGHT_RED_CIRCLE: circle('#F47365'),
  VENN_RED_ELLIPSE: ellipse('#FF1900'),
  VENN_LIGHT_RED_ELLIPSE: ellipse('#F47365'),
  VENN_YELLOW_CIRCLE: circle('#FFE623'),
  VENN_LIGHT_YELLOW_CIRCLE: circle('#FFB243'),
  VENN_YELLOW_ELLIPSE: ellipse('#FFE623'),
  VENN_LIGHT_YELLOW_ELLIPSE: ellipse('#FFB243'),
  VENN_BLUE_CIRCLE: circle('#2E81FF'),
  VENN_LIGHT_BLUE_CIRCLE: circle('#00BEFF'),
  VENN_BLUE_ELLIPSE: ellipse('#2E81FF'),
  VENN_LIGHT_BLUE_ELLIPSE: ellipse('#00BEFF'),
}
