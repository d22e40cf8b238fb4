// Class diagrams and database models, made from each other. The drawing they come from stays as it is.
import { DataModelCanvas, FlowFactory, ObjectModelCanvas } from '@/canvas'
import { CodeLanguage, SqlDialect } from '@/codegen'
import { DiagramType, paletteState } from '@/model'
import { t } from '@/plugins/locales'
import type { Command } from './Command'

/**
 * Fills the new canvas before making it the active one, so the drawing appears complete. The
 * models are unknown[] because tables and classes both pass through here.
 */
function openFromModels(kind: DiagramType, name: string, models: unknown[]) {
  const { factory } = FlowFactory
  const canvas = factory.createNewCanvas(kind, name)
  canvas.initDataFromModel(models)
  paletteState.removedInitGroupTypes.clear()
  factory.setActiveCanvas(canvas)
}

export const classToDatabase: Command = {
  name: '类图转数据库模型图',
  icon: 'convert',
  tip: '类图可以生成数据库模型图，原类图仍然保留!',
  // Also what makes the cast in run valid, since only an ObjectModelCanvas gets that far.
  ready: ({ canvas }) => canvas instanceof ObjectModelCanvas,
  run({ canvas }) {
    // The tables are made for MySQL whatever dialect the user may have chosen elsewhere.
    const tables = (canvas as ObjectModelCanvas).generateSqlModels(SqlDialect.MySQL)
    openFromModels(DiagramType.ER_DIAGRAM, t('数据库模型图自') + canvas.name, tables)
  },
}

export const databaseToClass: Command = {
  name: '数据库模型图转类图',
  icon: 'convert',
  tip: '数据库模型图可以生成类图，原数据库模型图仍然保留!',
  ready: ({ canvas }) => canvas instanceof DataModelCanvas,
  run({ canvas }) {
    // The way back works alike, with Java as the fixed language of the classes.
    const classes = (canvas as DataModelCanvas).generateCodeModels(CodeLanguage.JAVA)
    openFromModels(DiagramType.CLASS_DIAGRAM, t('类图自') + canvas.name, classes)
  },
}
