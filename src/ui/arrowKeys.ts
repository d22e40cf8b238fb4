import type { Directive } from 'vue'

/**
 * Makes the cells of a group, given by a selector, one tab stop: arrow keys go from cell to cell, Enter and space press
 * one.
 */
export const vArrowKeys: Directive<HTMLElement, string> = {
  mounted(group, { value }) {
    group.addEventListener('focusin', ({ target }) => {
      const cell = (target as Element).closest<HTMLElement>(value)
      if (cell) makeStop(cellsOf(group, value), cell)
    })
    group.addEventListener('keydown', (event) => {
      const cell = (event.target as Element).closest<HTMLElement>(value)
      if (!cell || event.ctrlKey || event.metaKey || event.altKey) return
      const act = keys[event.key]
      if (!act) return
      event.preventDefault()
      act(cellsOf(group, value), cell)?.focus()
    })
    makeStop(cellsOf(group, value))
  },
  updated: (group, { value }) => makeStop(cellsOf(group, value)),
}

const cellsOf = (group: HTMLElement, selector: string) => [...group.querySelectorAll<HTMLElement>(selector)]

function makeStop(cells: HTMLElement[], stop = cells.find(({ tabIndex }) => tabIndex === 0) ?? cells[0]) {
  for (const cell of cells) cell.tabIndex = cell === stop ? 0 : -1
}

/** What a key does in a cell; answers the cell that it leads to. */
type Key = (cells: HTMLElement[], from: HTMLElement) => HTMLElement | undefined | void

const along =
  (by: 1 | -1): Key =>
  (cells, from) =>
    cells[cells.indexOf(from) + by] ?? cells.at(by < 0 ? 0 : -1)

/** The cell above or below: of the next row, the nearest one. */
const across =
  (side: 1 | -1): Key =>
  (cells, from) => {
    const { top, left, height } = from.getBoundingClientRect()
    const boxes = cells
      .map((cell) => ({ cell, box: cell.getBoundingClientRect() }))
      .filter(({ box }) => (box.top - top) * side > height / 2)
      .sort(
        (a, b) => (a.box.top - b.box.top) * side || Math.abs(a.box.left - left) - Math.abs(b.box.left - left),
      )
    return boxes[0]?.cell
  }

const press: Key = (_, cell) => cell.click()

const keys: Record<string, Key> = {
  ArrowRight: along(1),
  ArrowLeft: along(-1),
  ArrowDown: across(1),
  ArrowUp: across(-1),
  Home: (cells) => cells[0],
  End: (cells) => cells.at(-1),
  Enter: press,
  ' ': press,
}
