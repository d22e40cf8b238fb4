/*
 * Places the same end event on a white and a dark container, runs keepLegible, then asks isLostOn
 * about icons over the grounds found in each node's data.
 */
import { expect, test } from 'vitest'
import { keepLegible } from '@/canvas/legibility'
import { addBox, openCanvas } from '@/canvas/testCanvas'
import { NodeType, nodeTypeByName } from '@/model'
import { isLostOn } from './vendorIcons'

test('an icon is lost only on something as dark as a part of it', () => {
  const canvas = openCanvas()
  const [onPaper, onDark] = ['white', '#14161F'].map((fill, i) => {
    addBox(canvas, [300 * i, 0, 200, 200], NodeType.SQUARE_CONTAINER).updateStyle({ fill })
    return addBox(canvas, [300 * i + 50, 50, 40, 40], nodeTypeByName('ERROR_END_EVENT'))
  })
  keepLegible(canvas)
  const lost = (icon: string) => [onPaper, onDark].map(({ data }) => isLostOn(data.grounds?.mark ?? [], icon))
  const navy = '<svg><path fill="#FFFFFF" stroke="#232F3E"/></svg>'
  // The white fill stands out on #14161F, the #232F3E stroke doesn't: one lost part is enough.
  expect(lost(navy)).toEqual([false, true])
  // Encoding turns # into %23, which has to be recognised as well.
  expect(lost(`<img src="data:image/svg+xml,${encodeURIComponent(navy)}">`)).toEqual([false, true])
  expect(lost('<svg><path fill="#66BB55"/></svg>')).toEqual([false, false])
})
