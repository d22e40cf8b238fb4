import { shallowReactive } from 'vue'
import { EditorSettings } from '@/base/settings'

interface Step<S> {
  data: S
  pre?: Step<S>
  next?: Step<S>
}

/**
 * The undo history: a line of states, not a tree. A change after an undo does not drop the undone states; it
 * appends the state returned to and then the new one, so that every earlier state stays in reach.
 */
export class StateManager<S> {
  /** How many states are held. */
  step = 0
  head?: Step<S>
  last?: Step<S>
  /** The state that the canvas shows. */
  current?: Step<S>

  constructor(
    public maxStep = EditorSettings.defaultSettings.revertMaxStep || 28,
    private readonly same: (a: S, b: S) => boolean = Object.is,
  ) {}

  /** States held already stay, also beyond the new depth. */
  setMaxStep(maxStep: number) {
    this.maxStep = maxStep
  }

  /** A state that undo can't tell from the present one takes its place. */
  push(data: S) {
    if (this.current && this.same(this.current.data, data)) {
      this.current.data = data
      return
    }
    if (this.current && this.current !== this.last) this.append(this.current.data)
    this.append(data)
    this.current = this.last
  }

  /** The newest state becomes another one, or the one that the canvas shows. */
  amend(data: S, shown = false) {
    const { current, last, step } = this
    if (!current || (!shown && current !== last)) return this.push(data)
    current.data = data
    // A step that has been taken back is none.
    const { pre } = current
    if (pre && current === last && this.same(pre.data, data)) {
      this.returnTo({ current: pre, last: pre, step: step - 1 })
    }
  }

  place() {
    const { current, last, step } = this
    return { current, last, step }
  }

  /** Forgets the states that have come since. */
  returnTo(place: Pick<StateManager<S>, 'current' | 'last' | 'step'>) {
    Object.assign(this, place)
    if (this.last) this.last.next = undefined
  }

  private append(data: S) {
    this.checkResetHead()
    // Who shows the present state follows it, also when it is amended.
    const entry: Step<S> = shallowReactive({ data, pre: this.last })
    if (this.last) this.last.next = entry
    this.head ??= entry
    this.last = entry
  }

  /** Makes room for one state. */
  checkResetHead() {
    if (this.step < this.maxStep) {
      this.step++
      return
    }
    const next = this.head?.next
    if (next) next.pre = undefined
    else this.last = undefined
    this.head = next
  }

  undo(): S | null {
    if (!this.current?.pre) return null
    this.current = this.current.pre
    return this.current.data
  }

  redo(): S | null {
    if (!this.current?.next) return null
    this.current = this.current.next
    return this.current.data
  }

  /** All states, from the oldest. */
  *states(): Iterable<S> {
    for (let step = this.head; step; step = step.next) yield step.data
  }

  currentState(): S | null {
    return this.current?.data ?? null
  }

  reset() {
    this.step = 0
    this.head = this.last = this.current = undefined
  }
}
