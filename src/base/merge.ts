/* eslint-disable @typescript-eslint/no-explicit-any -- option records of every kind pass through here */

// Records come from drawing files too: these names would reach the prototype of every object.
const unsafeKeys = new Set(['__proto__', 'constructor', 'prototype'])

/**
 * Copies what `source` holds into `target` and returns the target. Absent and null values never overwrite.
 * With `deep`, records and lists one level down are merged instead of replaced.
 */
export function mergeOptions<T>(source: any, target: T, deep = false): T {
  if (!source) return target
  if (typeof source !== 'object') {
    console.warn(`非对象类型：${typeof source}，复制失败!`)
    return target
  }
  const into = target as any
  for (const key of Object.keys(source)) {
    const value = source[key]
    if (value === undefined || value === null || unsafeKeys.has(key)) continue
    into[key] = deep && typeof value === 'object' ? mergeOptions(value, into[key] ?? {}) : value
  }
  return target
}
