import agile from '../built/agile.json'
import iteration from '../built/iteration.json'
import layersAndDomains from '../built/layersAndDomains.json'
import weekend from '../built/weekend.json'
import type { TemplateSet } from '.'

/** The featured templates. */
export const TopHotTemplates: TemplateSet = [agile, iteration, weekend, layersAndDomains].map((template) => ({
  ...template,
  top: true,
}))
