import agile from '../built/agile.json'
import cloudOnAws from '../built/cloudOnAws.json'
import iteration from '../built/iteration.json'
import layersAndDomains from '../built/layersAndDomains.json'
import officeNetwork from '../built/officeNetwork.json'
import weekend from '../built/weekend.json'
import type { TemplateSet } from '.'

/** The featured templates. */
export const TopHotTemplates: TemplateSet = [
  cloudOnAws,
  agile,
  iteration,
  officeNetwork,
  weekend,
  layersAndDomains,
].map((template) => ({ ...template, top: true }))
