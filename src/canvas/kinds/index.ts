/*
 * Fills the shared canvasClasses with the class that draws each listed kind of diagram, as a side
 * effect of being imported, so this module has to load before those kinds can be found there. It
 * also exports the classes again from one place.
 */
import { DiagramType } from '@/model'
import { type CanvasClass, canvasClasses } from '../registry'
import { ActivityCanvas } from './ActivityCanvas'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'
import { DataModelCanvas } from './DataModelCanvas'
import { FreeStyleCanvas } from './FreeStyleCanvas'
import { ModelDrawCanvas } from './ModelDrawCanvas'
import { ObjectModelCanvas } from './ObjectModelCanvas'
import { SequenceCanvas } from './SequenceCanvas'
import { TreeCanvas } from './TreeCanvas'

export {
  ActivityCanvas,
  BeautyDrawCanvas,
  DataModelCanvas,
  FreeStyleCanvas,
  ModelDrawCanvas,
  ObjectModelCanvas,
  SequenceCanvas,
  TreeCanvas,
}

/**
 * No kind stands in two rows, so their order doesn't matter.
 */
const classes: [CanvasClass, DiagramType[]][] = [
  [BeautyDrawCanvas, [DiagramType.ARCHITECTURE_DIAGRAM]],
  [ActivityCanvas, [DiagramType.ACTIVITY_DIAGRAM]],
  [SequenceCanvas, [DiagramType.SEQUENCE_DIAGRAM]],
  [ObjectModelCanvas, [DiagramType.CLASS_DIAGRAM]],
  [DataModelCanvas, [DiagramType.ER_DIAGRAM]],
  [TreeCanvas, [DiagramType.TREE, DiagramType.MIND_DIAGRAM]],
  [
    FreeStyleCanvas,
    [
      DiagramType.PLAIN_FREE_STYLE,
      DiagramType.ER_SIMPLE_DIAGRAM,
      DiagramType.USE_CASE_DIAGRAM,
      DiagramType.DEPLOY_DIAGRAM,
      DiagramType.COMPONENT_DIAGRAM,
      DiagramType.VENN,
      DiagramType.BPMN2,
      DiagramType.FISH_BONE,
    ],
  ],
]
// The kind is the key: the row of TreeCanvas makes two entries, TREE and MIND_DIAGRAM.
for (const [Canvas, kinds] of classes) for (const kind of kinds) canvasClasses.set(kind, Canvas)
