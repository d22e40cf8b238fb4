/** Runs what nobody waits for once the page has a moment. */
export const whenIdle = globalThis.requestIdleCallback ?? ((run: () => void) => void setTimeout(run))

type Timer = ReturnType<typeof setTimeout>

export class Debouncer {
  /**
   * `fn` runs once, `wait` ms after the last call of a burst, with that call's arguments; with `leading` it
   * runs at the first call instead, and again only after `wait` ms without calls.
   */
  static use<A extends unknown[]>(fn: (...args: A) => unknown, wait = 1000, leading = false) {
    let timer: Timer | undefined
    return (...args: A) => {
      const quiet = timer === undefined
      clearTimeout(timer)
      timer = setTimeout(() => {
        timer = undefined
        if (!leading) fn(...args)
      }, wait)
      if (leading && quiet) fn(...args)
    }
  }
}

export class Throttler {
  /** A call opens a period of `wait` ms, at whose end `fn` runs with its arguments; calls inside it are dropped. */
  static use<A extends unknown[]>(fn: (...args: A) => unknown, wait = 200) {
    let timer: Timer | undefined
    return (...args: A) => {
      timer ??= setTimeout(() => {
        timer = undefined
        fn(...args)
      }, wait)
    }
  }
}

export class CallLimiter {
  /** While calls keep coming `fn` runs once every `wait` ms, each time with the latest arguments, the last ones included. */
  static use<A extends unknown[]>(fn: (...args: A) => unknown, wait: number) {
    let timer: Timer | undefined
    let latest: A
    return (...args: A) => {
      latest = args
      timer ??= setTimeout(() => {
        timer = undefined
        fn(...latest)
      }, wait)
    }
  }
}

/** Of calls that overtake each other only the last one counts: the others answer nothing. */
export function onlyLatest() {
  let latest: Promise<unknown> | undefined
  return async <T>(call: Promise<T>): Promise<T | undefined> => {
    latest = call
    const answer = await call
    return latest === call ? answer : undefined
  }
}

/** Ends as the promise does, or fails once that takes too long. */
export function inTime<T>(promise: Promise<T>, wait: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`No answer within ${wait} ms`)), wait)
    void promise.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
