/** A value of an address as text. One that is not encoded as it should be counts as it stands. */
export function decoded(value: unknown): string {
  const text = String(value ?? '')
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
