import { bareName, renamedIn } from '@/codegen'
import { ClassFieldNode, ClassMethodNode, ClassNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

/**
 * Types go on naming a class that has got another name, unless there is still one with the old name, or one that had the
 * new name already: nothing would tell the two apart when it gets its own back.
 */
export function followClassName(canvas: DrawCanvas, before: string, after: string): void {
  const [from, to] = [before, after].map((title) => bareName(title.trim()))
  const { nodes } = canvas.data!
  const named = (name: string) =>
    nodes.filter((node) => node instanceof ClassNode && bareName(node.title ?? '') === name)
  if (!from || !to || named(from).length || named(to).length > 1) return
  const renamed = <Typed extends { type?: string }>(typed: Typed): Typed =>
    typed.type ? { ...typed, type: renamedIn(typed.type, from, to) } : typed
  for (const row of nodes) {
    if (row instanceof ClassFieldNode) row.write(renamed(row.member))
    else if (row instanceof ClassMethodNode) {
      const { inParams, outParam } = row.member
      row.write({ ...row.member, inParams: inParams.map(renamed), outParam: outParam && renamed(outParam) })
    }
  }
}
