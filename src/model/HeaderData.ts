import { toRaw } from '@vue/reactivity'
import type { ShapeType } from './shapeType'

/** The header of a container. All its fields are saved. */
export class HeaderData {
  title: string
  shape: ShapeType | undefined
  /** thickness of the header of a column container */
  height: number | undefined
  /** thickness of the header of a row container */
  width: number | undefined
  color: string | undefined
  fill: string | undefined
  bgPicture: string | undefined
  fontName: string | undefined
  fontSize: number | undefined
  fontWeight: string | undefined
  fontStyle: string
  textDecoration: string
  /** the title is being edited in place */
  enableEdit: boolean
  textAlign: string | undefined
  fontFamily: string | undefined
  textDirection: string | undefined
  textVerticalAlign: string | undefined
  /** Templates only: the untranslated title. */
  declare defaultTitle?: string

  constructor(
    shape: ShapeType | undefined,
    title: string,
    color?: string,
    fill?: string,
    bgPicture?: string,
    fontName?: string,
    fontSize?: number,
    fontWeight?: string,
    height?: number,
    width?: number,
    fontStyle?: string,
    textDecoration?: string,
    textAlign?: string,
    fontFamily?: string,
    textDirection?: string,
    textVerticalAlign?: string,
  ) {
    this.title = title
    this.shape = shape
    this.height = height
    this.width = width
    this.color = color
    this.fill = fill
    this.bgPicture = bgPicture
    this.fontName = fontName
    this.fontSize = fontSize
    this.fontWeight = fontWeight
    this.fontStyle = fontStyle || 'normal'
    this.textDecoration = textDecoration || 'unset'
    this.enableEdit = false
    this.textAlign = textAlign
    this.fontFamily = fontFamily
    this.textDirection = textDirection
    this.textVerticalAlign = textVerticalAlign
  }

  static getInstanceFromData(saved: Partial<HeaderData>): HeaderData {
    return new HeaderData(
      saved.shape,
      saved.title ?? '',
      saved.color,
      saved.fill,
      saved.bgPicture,
      saved.fontName,
      saved.fontSize,
      saved.fontWeight,
      saved.height,
      saved.width,
      saved.fontStyle,
      saved.textDecoration,
      saved.textAlign,
      saved.fontFamily,
      saved.textDirection,
      saved.textVerticalAlign,
    )
  }

  deepClone(): HeaderData {
    return HeaderData.getInstanceFromData(toRaw(this))
  }
}
