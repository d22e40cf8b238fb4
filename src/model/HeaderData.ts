import { toRaw } from '@vue/reactivity'
import { fillRecord } from './fields'
import type { ShapeType } from './shapeType'

/** The header of a container. All its fields are saved. */
export class HeaderData {
  title = ''
  shape?: ShapeType
  /** thickness of the header of a column container */
  height?: number
  /** thickness of the header of a row container */
  width?: number
  color?: string
  fill?: string
  bgPicture?: string
  fontName?: string
  fontSize?: number
  fontWeight?: string
  fontStyle = 'normal'
  textDecoration = 'unset'
  /** the title is being edited in place */
  enableEdit = false
  textAlign?: string
  fontFamily?: string
  textDirection?: string
  textVerticalAlign?: string
  /** Templates only: the untranslated title. */
  declare defaultTitle?: string

  static getInstanceFromData(saved: Partial<HeaderData>): HeaderData {
    return fillRecord(new HeaderData(), { ...saved, enableEdit: false })
  }

  deepClone(): HeaderData {
    return HeaderData.getInstanceFromData(toRaw(this))
  }
}
