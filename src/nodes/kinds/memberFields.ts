// Fields and buttons that the rows of classes and tables have in common.
import type { Phrase } from '@/plugins/locales'
import type { FormField, RowMove } from '../NodeKind'

export const text = (key: string, label: Phrase, width?: number): FormField => ({
  key,
  label,
  kind: 'text',
  placeholder: label,
  width,
})

export const switches = (labels: Record<string, Phrase>, disabled = false): FormField[] =>
  Object.entries(labels).map(([key, label]) => ({ key, label, kind: 'switch', disabled }))

export const remark: FormField = { key: 'desc', label: '备注', kind: 'lines', placeholder: '备注' }

const buttons = {
  top: { label: '移至顶部', icon: 'to-front', up: true },
  up: { label: '上移', icon: 'arrow-up', up: true },
  down: { label: '下移', icon: 'arrow-down', up: false },
  bottom: { label: '移至底部', icon: 'to-back', up: false },
} as const

/** The buttons that give a row another place among its like. */
export const moves = <Box>(by: Partial<Record<keyof typeof buttons, RowMove<Box>['move']>>): RowMove<Box>[] =>
  (Object.keys(buttons) as (keyof typeof buttons)[]).flatMap((name) =>
    by[name] ? { ...buttons[name], move: by[name] } : [],
  )

interface Named {
  code: string
  name: string
}

/** A name that nobody has written, as a new row brings it along, follows the code. */
export function nameByCode(row: Named, isSample: RegExp) {
  // The row changes while it is written.
  const first = { ...row }
  let unwritten = first.name === first.code || isSample.test(first.name) ? [first.name] : []
  return ({ code, name }: Named) => {
    if (!unwritten.includes(name)) {
      unwritten = []
      return name
    }
    if (code === first.code) return first.name
    // Not what the code was called on the way: "user" is a name for "userId".
    unwritten = [name, code]
    return code
  }
}
