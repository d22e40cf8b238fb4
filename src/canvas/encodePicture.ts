// Encodes pictures beside the page, which a large one would hold up for seconds.

export interface Order {
  picture: ImageBitmap
  type: string
  quality: number
}

addEventListener('message', async ({ data: { picture, type, quality } }: MessageEvent<Order>) => {
  const raster = new OffscreenCanvas(picture.width, picture.height)
  raster.getContext('bitmaprenderer')!.transferFromImageBitmap(picture)
  postMessage(await raster.convertToBlob({ type, quality }))
})
