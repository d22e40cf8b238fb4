/* eslint-disable @typescript-eslint/no-explicit-any -- the functions are inspected, never called */

/** The functions of a command module as methods of the canvas, which is their first argument. */
export type Commands<Family> = {
  [Name in keyof Family]: Family[Name] extends (canvas: any, ...args: infer Args) => infer Result
    ? (...args: Args) => Result
    : never
}
