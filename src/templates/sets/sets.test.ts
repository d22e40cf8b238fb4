import { expect, it } from 'vitest'
import { compareTemplateOrder, loadTemplateSet, templateId, templateSets } from '.'

it('orders templates with an order first, the others as they stand', () => {
  const set = [-1, 1, 1, undefined, 5, 0].map((order, i) => ({
    order,
    title: `${i}`,
    desc: '',
    data: '',
    imgData: '',
  }))
  expect(
    set
      .sort(compareTemplateOrder)
      .map(({ title }) => title)
      .join(''),
  ).toBe('012435')
})

it('no two templates have the same title or drawing id, and every document is complete', async () => {
  const templates = (await Promise.all(templateSets.map(loadTemplateSet))).flat()
  const drawings = templates.filter(({ data }) => data)
  expect(new Set(templates.map(({ title }) => title)).size).toBe(templates.length)
  expect(new Set(drawings.map(templateId)).size).toBe(drawings.length)
  for (const template of drawings) {
    const { id, data } = JSON.parse(template.data)
    expect([data.viewData.id, data.otherData.options.id], template.title).toEqual([id, id])
  }
})
