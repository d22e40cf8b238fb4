import { onBeforeUnmount, onMounted, type Ref, shallowRef, toRaw, watch } from 'vue'
import type { DrawCanvas, NodeEntry } from '@/canvas'
import { type Area, inflate } from '@/geometry'
import { NodeEvent } from '@/model'
import { type Candidate, intersect, nextNodes, pickNear } from './nearView'

/** Pixels around the visible part that are in the page before the view gets there: a few, and more once it scrolls. */
const STILL_MARGIN = 20
const SCROLL_MARGIN = 200
/** Up to so many views are made in one go, more of them in steps, so that the page stays fluent. */
const AT_ONCE = 300
const PER_STEP = 30
/** After so many ms without a further step a zoom has come to rest. */
const REST = 120

interface NearNode extends Candidate {
  entry: NodeEntry
}

/**
 * Keeps the nodes near the visible part of a drawing in the page, and only those. Scrolling, resizing, zooming and
 * changes of the drawing renew the choice. The line layer shows the lines of the same area.
 */
export function useNearNodes(canvas: DrawCanvas, surface: Readonly<Ref<HTMLElement | null>>) {
  const view = canvas.viewData
  const shown = shallowRef<readonly NodeEntry[]>([])
  /** Nodes in view are still on their way into the page. */
  const filling = shallowRef(false)

  let scrollers: HTMLElement[] = []
  /** What is to be shown; unknown after the view has changed. */
  let target: Area | null = null
  /** What is shown. */
  let covered: Area | null = null
  let margin = STILL_MARGIN
  let frame = 0
  let rest: ReturnType<typeof setTimeout> | undefined

  function visibleArea(): Area | null {
    const box = surface.value!.getBoundingClientRect()
    const frames = [{ left: 0, top: 0, right: innerWidth, bottom: innerHeight }, ...scrollers.map(boxOf)]
    const visible = frames.reduce<Area | null>((area, next) => area && intersect(area, next), box)
    const units = (pixels: number) => pixels / view.scale
    return (
      visible && {
        left: units(visible.left - box.left),
        top: units(visible.top - box.top),
        right: units(visible.right - box.left),
        bottom: units(visible.bottom - box.top),
      }
    )
  }

  /** The node, or the composite of the item, whose text is being written: its field may lie far away. */
  function writtenNode() {
    const { id } = canvas.writing.value?.draft.owner ?? {}
    const node = id && canvas.findNodeById(id)
    return node && node.data.isCompositeItem ? node.holder?.id : id
  }

  function nodes(): NearNode[] {
    const present = new Set(shown.value)
    const written = writtenNode()
    const found: NearNode[] = []
    for (const entry of toRaw(view.nodes).values()) {
      const data = toRaw(canvas.findNodeById(entry.id)?.data)
      if (!data) continue
      const held = Boolean(data.selected || data.isMoving || data.isResizing)
      const wanted = view.pictured?.has(entry.id) || entry.id === written
      found.push({ entry, style: toRaw(data.style), held, wanted, shown: present.has(entry) })
    }
    return found.sort((a, b) => a.entry.order - b.entry.order)
  }

  function show(list: readonly NearNode[], area: Area | null) {
    const entries = list.map(({ entry }) => entry)
    if (entries.length !== shown.value.length || entries.some((entry, i) => entry !== shown.value[i]))
      shown.value = entries
    covered = area
    canvas.lineLineInstance?.showArea(area)
  }

  function update() {
    cancelAnimationFrame(frame)
    frame = 0
    if (!surface.value) return
    if (rest) return
    if (!target) {
      const visible = visibleArea()
      if (!visible) return // a hidden tab keeps what it has
      target = inflate(visible, margin / view.scale)
    }
    const near = pickNear(nodes(), target)
    const missing = near.filter((node) => !node.shown)
    if (missing.length <= (filling.value ? PER_STEP : AT_ONCE)) {
      show(near, target)
      filling.value = false
      return
    }
    filling.value = true
    const start = (covered && intersect(covered, target)) ?? centreOf(target)
    const { next, reach } = nextNodes(missing, start, PER_STEP)
    const reached = intersect(inflate(start, reach), target) ?? target
    show(
      near.filter((node) => node.shown || next.has(node)),
      reached,
    )
    frame = requestAnimationFrame(update)
  }

  const soon = () => {
    frame ||= requestAnimationFrame(update)
  }
  const viewChanged = () => {
    target = null
    soon()
  }
  const scrolled = ({ target: scroller }: Event) => {
    if (!(scroller as Node).contains(surface.value)) return
    margin = SCROLL_MARGIN
    viewChanged()
  }
  /** While the wheel turns, the surface only scales. */
  const zoomed = () => {
    target = null
    clearTimeout(rest)
    filling.value = shown.value.length < toRaw(view.nodes).size
    rest = setTimeout(() => {
      rest = undefined
      update()
    }, REST)
  }

  const changed = () => {
    clearTimeout(rest)
    rest = undefined
    target = null
    update()
  }

  const sizes = new ResizeObserver(viewChanged)
  onMounted(() => {
    scrollers = clippingParents(surface.value!)
    for (const element of [surface.value!, ...scrollers]) sizes.observe(element)
    document.addEventListener('scroll', scrolled, { capture: true, passive: true })
    update()
  })
  const changes = canvas.on(NodeEvent.PROCESS_DATA_UPDATE, soon)
  watch(() => view.scale, zoomed)
  // What a command or an opened drawing adds and removes shows at once.
  watch(() => [view.nodes.size, view.pictured, canvas.writing.value], changed, { flush: 'post' })

  onBeforeUnmount(() => {
    cancelAnimationFrame(frame)
    clearTimeout(rest)
    sizes.disconnect()
    document.removeEventListener('scroll', scrolled, { capture: true })
    canvas.off(NodeEvent.PROCESS_DATA_UPDATE, changes)
  })

  return { shown, isFilling: () => filling.value }
}

const boxOf = (element: HTMLElement): Area => element.getBoundingClientRect()

function centreOf({ left, top, right, bottom }: Area): Area {
  const [x, y] = [(left + right) / 2, (top + bottom) / 2]
  return { left: x, top: y, right: x, bottom: y }
}

/** The elements that cut off what lies outside them. */
function clippingParents(element: HTMLElement): HTMLElement[] {
  const found = []
  for (let parent = element.parentElement; parent; parent = parent.parentElement)
    if (parent !== document.body && getComputedStyle(parent).overflow !== 'visible') found.push(parent)
  return found
}
