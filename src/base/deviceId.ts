const text = 'ZORVA draws, 画图 01'

/** Names this installation to the web service: the checksum of a picture as this machine draws it. */
export function deviceId(): string {
  const canvas = typeof document === 'undefined' ? undefined : document.createElement('canvas')
  const context = canvas?.getContext('2d')
  if (!canvas || !context) return ''
  context.font = "14px 'Arial'"
  context.textBaseline = 'middle'
  context.fillStyle = '#f60'
  context.fillRect(125, 1, 62, 20)
  context.fillStyle = '#069'
  context.fillText(text, 2, 15)
  context.fillStyle = 'rgba(102, 204, 0, 0.7)'
  context.fillText(text, 4, 17)
  return idOfPicture(atob(canvas.toDataURL('image/png').split(',')[1]!))
}

/** The check value of a PNG's last picture chunk, ahead of the closing chunk, three digits a byte. */
export function idOfPicture(png: string): string {
  const digits = [...png.slice(-16, -12)].map((byte) => byte.charCodeAt(0).toString(16).padStart(3, '0'))
  return `Browser${digits.join('')}`
}
