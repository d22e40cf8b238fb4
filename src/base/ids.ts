const digits = '0123456789abcdef'

/** 32 hexadecimal digits in the order of a version-4 UUID. Unique, not secret. */
export function generateUuid(): string {
  let id = ''
  for (let i = 0; i < 32; i++) {
    if (i === 12) id += '4'
    else if (i === 16) id += digits[8 + Math.floor(Math.random() * 4)]
    else id += digits[Math.floor(Math.random() * 16)]
  }
  return id
}
