import schoolGate from '../built/schoolGate.json'
import type { TemplateSet } from '.'

/** The popular templates. */
export const HotTemplates: TemplateSet = [schoolGate].map((template) => ({ ...template, top: true }))
