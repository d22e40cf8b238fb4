/** How much of the desk shows around the paper at least, in pixels. */
export const DESK = 24

/** The paper lies in the middle of the desk; a wide one starts at its left. */
export const paperLeft = (width: number) => `max(${DESK}px, (100% - ${width}px) / 2)`
