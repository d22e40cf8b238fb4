import { expect, it } from 'vitest'
import type { DrawingDocument } from './documentTypes'
import { mergeDocuments } from './mergeDocuments'

const drawing = (name: string, texts: Record<string, string>) =>
  ({
    id: 'd',
    data: {
      viewData: { name },
      canvasData: {
        nodes: Object.entries(texts).map(([id, content]) => ({ id, data: { content } })),
        connectors: [],
        groups: [],
      },
      otherData: { elements: [], lines: [] },
    },
  }) as unknown as DrawingDocument

it('keeps what each of two windows has changed, and the own where both have', () => {
  const before = drawing('plan', { a: '1', b: '1', c: '1', d: '1', e: '1' })
  const ours = drawing('plan', { a: 'ours', b: '1', c: 'ours', d: '1', mine: '1' })
  const theirs = drawing('Plan B', { a: '1', b: 'theirs', c: 'theirs', e: '1', new: '1' })
  expect(mergeDocuments(before, ours, theirs)).toEqual(
    drawing('Plan B', { a: 'ours', b: 'theirs', c: 'ours', new: '1', mine: '1' }),
  )
})
