/*
 * Describes the commands that put something new on a canvas. Text, picture and formula go straight
 * through insertNode, and the formula is a text node too, told apart by the second argument.
 */
import { NodeType } from '@/model'
import { table } from './Command'

export const insertCommands = table({
  insertText: {
    name: '插入文本',
    icon: 'text',
    run: ({ canvas }) => canvas.insertNode(NodeType.TEXT),
  },
  insertNode: {
    name: '插入组件',
    short: '新建组件',
    icon: 'node',
    // Sets the flag alone; this step inserts no node.
    run: ({ canvas }) => (canvas.viewData.selectNodeShow = true),
  },
  insertLine: {
    name: '插入连线',
    short: '新建连线',
    icon: 'line',
    run: ({ canvas }) => canvas.addLine(),
  },
  insertImage: {
    name: '插入图片',
    icon: 'image',
    run: ({ canvas }) => canvas.insertNode(NodeType.RECTANGLE_PICTURE),
  },
  insertFormula: {
    name: '插入LaTeX数学表达式',
    icon: 'formula',
    signedIn: true,
    run: ({ canvas }) => canvas.insertNode(NodeType.TEXT, true),
  },
})
