/*
 * Makes the pictures of node outlines and of line styles. Nothing is kept here: each call returns
 * a new object, which the caller holds and updates.
 */
import type { LineOptions, ShapeType } from '@/model'
import { LineShapeImage, type LineImageDirection } from './LineShapeImage'
import { ShapeImage, type ShapeStyle } from './ShapeImage'

export class ShapeImageFactory {
  /** `padding` is the part of the container that the outline leaves free, in percent. */
  static getSvgImageInstance(
    shapeType: ShapeType,
    style: ShapeStyle,
    enableViewBox = false,
    padding = 0,
    keepAspectRatio = true,
  ): ShapeImage {
    return new ShapeImage(shapeType, style, enableViewBox, padding, keepAspectRatio)
  }

  static getSvgLineImageInstance(
    width: number,
    height: number,
    direction?: LineImageDirection,
    lineOptions?: LineOptions,
  ): LineShapeImage {
    // An omitted direction or options arrive as undefined, so the constructor's defaults apply.
    return new LineShapeImage(width, height, direction, lineOptions)
  }
}
