interface Size {
  width: number
  height: number
}

/** How large a picture gets in a box without being stretched; as the box when it can't be read. */
export async function fitPicture(address: string, { width, height }: Size): Promise<Size> {
  const image = new Image()
  image.src = address
  await image.decode().catch(() => {})
  const { naturalWidth, naturalHeight } = image
  if (!naturalWidth || !naturalHeight) return { width, height }
  const scale = Math.min(width / naturalWidth, height / naturalHeight)
  return { width: naturalWidth * scale, height: naturalHeight * scale }
}
