import layersAndDomains from '../built/layersAndDomains.json'
import type { TemplateSet } from '.'

/** The featured templates. */
export const TopHotTemplates: TemplateSet = [layersAndDomains].map((template) => ({ ...template, top: true }))
