import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'

const LARGEST_PICTURE = 1024 * 1024

/** Turns things into files and files into things. */
export class ExportUtil {
  /** Downloads a file; without `url` through an address of its own. */
  static download(fileName: string, blob: Blob, url?: string, onDone?: () => void) {
    const link = document.createElement('a')
    const address = url ?? URL.createObjectURL(blob)
    link.href = address
    link.download = fileName
    link.click()
    // The browser reads the address after the click has returned.
    if (!url) setTimeout(() => URL.revokeObjectURL(address), 60_000)
    onDone?.()
  }

  static downloadDataUrl(fileName: string, dataUrl: string, onDone?: () => void) {
    const blob = ExportUtil.dataURLtoBlob(dataUrl)
    if (blob) ExportUtil.download(fileName, blob, undefined, onDone)
  }

  static dataURLtoBlob(dataUrl: string): Blob | undefined {
    const [head, body] = dataUrl.split(/,(.*)/s)
    const type = /^data:([^;,]+)/.exec(head)?.[1]
    if (!type || body === undefined) return undefined
    const bytes = head.endsWith(';base64')
      ? Uint8Array.from(atob(body), (sign) => sign.charCodeAt(0))
      : decodeURIComponent(body)
    return new Blob([bytes], { type })
  }

  static objectToJsonBlob(value: unknown): Blob {
    return ExportUtil.stringToJsonBlob(JSON.stringify(value))
  }

  static stringToJsonBlob(text: string): Blob {
    return new Blob([text], { type: 'text/json' })
  }

  /** The element's markup as an address for a style value. Public; nothing here calls it. */
  static svgToDataUrl(svg: SVGElement): string {
    const bytes = new TextEncoder().encode(svg.outerHTML)
    let binary = ''
    for (const byte of bytes) binary += String.fromCharCode(byte)
    return `'data:image/svg+xml;base64,${btoa(binary)}'`
  }

  /** Lets the user pick a file and hands over what is in it. One that is empty or no JSON is refused. */
  static uploadJsonFile(callback: (value: unknown) => void, extension = 'zorva') {
    pickFile(`.${extension}`, async (file) => {
      let value: unknown
      try {
        value = JSON.parse(await file.text())
      } catch (error) {
        console.warn(error)
      }
      if (value) callback(value)
      else toast.warning(t('历史数据异常，导入失败！'))
    })
  }

  /** Lets the user pick a picture and hands it over as a data address. */
  static uploadImageFile(callback: (picture: string) => void, compress = true) {
    pickFile('.png,.jpg,.jpeg,.ico,.svg,.bmp,.gif,.pic', (file) =>
      ExportUtil.readImageFile(file, (picture) => {
        if (compress) ExportUtil.compressedImage(picture, callback)
        else callback(picture)
      }),
    )
  }

  /** Hands over a picture file as a data address, unless it is too large or can't be read. */
  static readImageFile(file: File, callback: (picture: string, image: HTMLImageElement) => void) {
    if (file.size > LARGEST_PICTURE) {
      toast.info(t('自定义图片不能大于1M!'))
      return
    }
    const reader = new FileReader()
    const image = new Image()
    reader.onload = () => (image.src = reader.result as string)
    image.onload = () => callback(image.src, image)
    reader.onerror = image.onerror = () => toast.warning(t('图片无法读取!'))
    reader.readAsDataURL(file)
  }

  /** Encodes a picture anew as a smaller JPEG; one that can't be read comes back as it is. */
  static compressedImage(picture: string, callback: (picture: string) => void) {
    const image = new Image()
    image.onerror = () => callback(picture)
    image.onload = () => {
      const canvas = document.createElement('canvas')
      canvas.width = image.naturalWidth
      canvas.height = image.naturalHeight
      const context = canvas.getContext('2d')
      if (!context || !canvas.width || !canvas.height) {
        callback(picture)
        return
      }
      // JPEG knows no transparency: without a ground it turns black.
      context.fillStyle = 'white'
      context.fillRect(0, 0, canvas.width, canvas.height)
      context.drawImage(image, 0, 0)
      callback(canvas.toDataURL('image/jpeg', 0.5))
    }
    image.src = picture
  }
}

function pickFile(accept: string, picked: (file: File) => void) {
  const input = document.createElement('input')
  input.type = 'file'
  input.id = 'uploadJsonFileInput'
  input.accept = accept
  input.hidden = true
  const end = () => input.remove()
  input.oncancel = end
  input.onchange = () => {
    const file = input.files?.[0]
    if (file) picked(file)
    end()
  }
  document.body.append(input)
  input.click()
}
