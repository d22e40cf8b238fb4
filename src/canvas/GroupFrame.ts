import { type BoxArea, ResizeDots, type ResizeStep } from '@/nodes'

/** The frame around a group on the page, with handles while the group is selected. */
export class GroupFrame {
  private element?: HTMLElement
  private dots?: ResizeDots

  constructor(
    private id: string,
    private surface: () => HTMLElement | undefined,
    private resize: ResizeStep,
  ) {}

  show({ x, y, width, height }: BoxArea, selected: boolean, hovered: boolean, scale: number) {
    const surface = this.surface()
    if (!surface) return
    if (!this.element) {
      this.element = document.createElement('div')
      this.element.id = this.id
      this.element.className = 'resize-frame'
      this.dots = new ResizeDots(this.id, this.resize)
      this.dots.init(this.element)
    }
    const { style } = this.element
    style.left = `${x}px`
    style.top = `${y}px`
    style.width = `${width}px`
    style.height = `${height}px`
    style.border = `1px ${hovered ? 'solid' : 'dashed'} deepskyblue`
    // Where the handles lie depends on the size that the frame has in the page.
    if (this.element.parentElement !== surface) surface.append(this.element)
    this.dots!.setScale(scale)
    if (selected) this.dots!.show()
    else this.dots!.hide()
  }

  hide() {
    this.dots?.clear()
    this.element?.remove()
    this.element = undefined
  }
}
