import orderAndDelivery from '../built/orderAndDelivery.json'
import schoolGate from '../built/schoolGate.json'
import type { TemplateSet } from '.'

/** The popular templates. */
export const HotTemplates: TemplateSet = [orderAndDelivery, schoolGate].map((template) => ({
  ...template,
  top: true,
}))
