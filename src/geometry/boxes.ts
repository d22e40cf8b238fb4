import type { Point } from './angles'
import { relativeDirectionPos, type Area, type RelativeDirection } from './sides'

export interface Offset {
  left: number
  top: number
}

/** A box that can be measured. What it is made of is up to the subclass; unknown measurements are zero. */
export abstract class ElementBox {
  area(_offset: Point = { x: 0, y: 0 }, _scale = 1): Area {
    return { left: 0, top: 0, right: 0, bottom: 0 }
  }
  height() {
    return 0
  }
  offsetParent(): Offset {
    return { left: 0, top: 0 }
  }
  offsetPage(): Offset {
    return { left: 0, top: 0 }
  }
  outerDistance() {
    return 0
  }
  outerHeight() {
    return 0
  }
  outerWidth() {
    return 0
  }
  position(): Offset {
    return { left: 0, top: 0 }
  }
  scrollLeft() {
    return 0
  }
  scrollTop() {
    return 0
  }
  width() {
    return 0
  }

  /** Edges included. */
  posInArea(x: number, y: number): boolean {
    const { left, top } = this.position()
    return x >= left && x <= left + this.outerWidth() && y >= top && y <= top + this.outerHeight()
  }

  relativeDirectionPos(point: Point, preferred?: RelativeDirection, scale = 1): RelativeDirection {
    return relativeDirectionPos(this.area({ x: 0, y: 0 }, scale), point, preferred)
  }

  /** The corners: top left, top right, bottom right, bottom left. */
  anglePosArr(): Point[] {
    const { left, top } = this.position()
    const right = left + this.outerWidth()
    const bottom = top + this.outerHeight()
    return [
      { x: left, y: top },
      { x: right, y: top },
      { x: right, y: bottom },
      { x: left, y: bottom },
    ]
  }
}

/** A box given by coordinates. A missing size is 50, ending at the given point. */
export class VirtualBox extends ElementBox {
  x: number
  y: number
  w: number
  h: number

  constructor(x: number, y: number, width?: number, height?: number) {
    super()
    this.x = width ? x : x - 50
    this.y = height ? y : y - 50
    this.w = width || 50
    this.h = height || 50
  }

  area(offset: Point = { x: 0, y: 0 }): Area {
    const left = this.x - offset.x
    const top = this.y - offset.y
    return { left, top, right: left + this.w, bottom: top + this.h }
  }
  position(): Offset {
    return { left: this.x, top: this.y }
  }
  offsetParent() {
    return this.position()
  }
  offsetPage() {
    return this.position()
  }
  width() {
    return this.w
  }
  outerWidth() {
    return this.w
  }
  height() {
    return this.h
  }
  outerHeight() {
    return this.h
  }
}
