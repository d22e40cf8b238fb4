/*
 * Draws a sample line of a given style and direction into an svg root of its own. The line object
 * is made once; new options restyle it and its components are handed to the root again, until
 * destroy ends that root.
 */
import type { LineEnds } from '@/geometry'
import { LineFactory, SvgRoot, type LineShape } from '@/lines'
import type { LineOptions } from '@/model'
import { mergeOptions } from '@/base/merge'

export type LineImageDirection = 'horizontal' | 'vertical' | 'italic'

const endsOf: Record<LineImageDirection, (w: number, h: number) => LineEnds> = {
  horizontal: (w, h) => ({ xStart: 0, yStart: h / 2, xEnd: w, yEnd: h / 2 }),
  vertical: (w, h) => ({ xStart: w / 2, yStart: 0, xEnd: w / 2, yEnd: h }),
  // Rises to the right, clear of the corners: a 70 × 50 picture runs from (10, 40) to (60, 10).
  italic: (w, h) => ({ xStart: w / 7, yStart: (4 * h) / 5, xEnd: w - w / 7, yEnd: h / 5 }),
}

/** A picture of a line style. */
export class LineShapeImage {
  private root = new SvgRoot()
  private line: LineShape

  constructor(
    readonly width: number,
    readonly height: number,
    readonly direction: LineImageDirection = 'horizontal',
    readonly lineOptions: LineOptions = {},
  ) {
    this.line = LineFactory.getOriginalLineInstance([endsOf[direction](width, height)], lineOptions)
    this.draw()
  }

  get target(): SVGSVGElement {
    return this.root.target
  }

  updateLineOptions(patch: LineOptions) {
    // Merges in place, so an options object that the caller gave to the constructor changes with
    // it.
    mergeOptions(patch, this.lineOptions, true)
    LineFactory.updateOriginalLineStyle(this.line, this.lineOptions)
    this.draw()
  }

  destroy() {
    this.root.destroy()
  }

  private draw() {
    this.root.parts = this.line.getComponents()
    this.root.build()
  }
}
