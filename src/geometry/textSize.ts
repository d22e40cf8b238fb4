const narrow = /[ iIjlrtf.,:;'|!()[\]{}/-]/
const wide = /[A-Z0-9mw@%&]/

/** How wide a sign is about, in parts of the font size. */
const widthOf = (sign: string) =>
  sign > '\u1100' ? 1 : narrow.test(sign) ? 0.32 : wide.test(sign) ? 0.66 : 0.54

/** How much room a text takes about, broken where its lines get longer than `room`: without a page to measure it. */
export function textSize(text: string, fontSize: number, room = Infinity): { width: number; height: number } {
  const lengths = text
    .split('\n')
    .map((line) => [...line].reduce((sum, sign) => sum + widthOf(sign), 0) * fontSize)
  const lines = lengths.reduce((sum, length) => sum + Math.max(1, Math.ceil(length / room)), 0)
  return { width: Math.min(room, Math.max(...lengths)), height: lines * fontSize * 1.2 }
}
