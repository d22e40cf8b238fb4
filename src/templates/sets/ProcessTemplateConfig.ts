import type { TemplateSet } from '.'

const blank = { title: '空白模板', desc: '空白模板', data: '', imgData: '' }

/** The general templates, headed by the blank one. */
export const ProcessTemplateConfig: TemplateSet = [blank]
