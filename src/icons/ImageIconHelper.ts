import { NodeTypeRegistry } from '@/model'

/** Pictures with a size of their own: elements that show an address. */
export const ImageIconHelper = {
  /** The markup of an element that shows the picture of an address. */
  generateImageElement(address: string): string {
    const value = address.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
    return `<img src="${value}" class="zorva-component-bg-image">`
  },

  /** Gives new nodes the size of their picture. It says so itself: nothing has to be loaded for it. */
  loadImgAndUpdateAutoSize(icons: ReadonlyMap<number, string>, editable = false) {
    for (const [type, markup] of icons) {
      const template = NodeTypeRegistry.get(type)
      const [, width, height] = /width%3D%22(\d+)%22%20height%3D%22(\d+)%22/.exec(markup) ?? []
      if (!template || !width) continue
      Object.assign(template, { lockAspectRatio: true, editable })
      Object.assign(template.style, { width: Number(width), height: Number(height) })
    }
  },
}

/** The address of a picture that is an SVG document. */
export const svgAddress = (svg: string) => `data:image/svg+xml,${encodeURIComponent(svg)}`
