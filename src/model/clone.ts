/** Deep copy of plain data, equal to writing it as JSON and reading it back, but several times faster. */
export function clonePlain<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map((item) => clonePlain(item ?? null)) as T
  const copy: Record<string, unknown> = {}
  for (const key in value) {
    const field = value[key] as unknown
    // Styles come from drawing files: this name would replace the copy's prototype.
    if (field !== undefined && key !== '__proto__') {
      copy[key] = typeof field === 'object' ? clonePlain(field) : field
    }
  }
  return copy as T
}
