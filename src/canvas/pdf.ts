/** Inches */
const PAGE = { width: 8.5, height: 11, margin: 1 }
/**
 * Points to an inch, the unit in which a PDF measures a page: 612 by 792 here.
 */
const POINTS = 72

/** A document of one letter page, with a JPEG picture as large as it fits between the margins. */
export function pdfOf(jpeg: Blob, { width, height }: { width: number; height: number }): Blob {
  const margin = PAGE.margin * POINTS
  const [pageWidth, pageHeight] = [PAGE.width * POINTS, PAGE.height * POINTS]
  // The smaller ratio keeps the proportions. A picture of 936 by 648 has 468 by 648 points of
  // room, so the scale is min(0.5, 1) and it becomes 468 by 324.
  const scale = Math.min((pageWidth - 2 * margin) / width, (pageHeight - 2 * margin) / height)
  const [w, h] = [width * scale, height * scale]
  // PDF counts upwards from the bottom left corner. At a height of 324 the picture starts at 792 -
  // 72 - 324 = 396, which puts its top at the margin.
  const place = [w, 0, 0, h, (pageWidth - w) / 2, pageHeight - margin - h].map((value) => value.toFixed(3))
  const drawing = `q ${place.join(' ')} cm /Picture Do Q`
  const objects: BlobPart[][] = [
    ['<</Type/Catalog/Pages 2 0 R>>'],
    ['<</Type/Pages/Kids[3 0 R]/Count 1>>'],
    [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 ${pageWidth} ${pageHeight}]`,
      '/Resources<</XObject<</Picture 5 0 R>>>>/Contents 4 0 R>>',
    ],
    [`<</Length ${drawing.length}>>stream\n${drawing}\nendstream`],
    [
      `<</Type/XObject/Subtype/Image/Width ${width}/Height ${height}/ColorSpace/DeviceRGB/BitsPerComponent 8/Interpolate true`,
      `/Filter/DCTDecode/Length ${jpeg.size}>>stream\n`,
      jpeg,
      '\nendstream',
    ],
  ]
  // The table at the end tells where in the file each object starts.
  let file = new Blob(['%PDF-1.4\n%\u00e9\u00e9\n'])
  const starts = objects.map((object, i) => {
    const start = file.size
    file = new Blob([file, `${i + 1} 0 obj\n`, ...object, '\nendobj\n'])
    // An entry must be exactly 20 bytes long, with the space before the line break.
    return `${String(start).padStart(10, '0')} 00000 n \n`
  })
  // One more than the objects, for entry 0 of the table.
  const count = objects.length + 1
  return new Blob(
    [
      file,
      `xref\n0 ${count}\n0000000000 65535 f \n${starts.join('')}`,
      `trailer\n<</Size ${count}/Root 1 0 R>>\nstartxref\n${file.size}\n%%EOF\n`,
    ],
    { type: 'application/pdf' },
  )
}
