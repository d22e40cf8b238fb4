/** Chinese word segmentation; what the page uses of it. */
declare module 'segmentit' {
  interface Word {
    w: string
    /** Its part of speech. */
    p?: number
  }
  export class Segment {
    doSegment(text: string): Word[]
  }
  /** Gives the segmenter its dictionaries and rules. */
  export function useDefault(segmenter: Segment): Segment
  export function cnPOSTag(partOfSpeech?: number): string
}
