// Every sensible combination of line ends, weight, dash and fill.
import { ArrowStyle, DashedLineType, type LineOptions, LineStyle, LineWeightStyle } from '@/model'

/**
 * One entry of the gallery; the id joins weight, dash, start, end and fill, which together tell
 * any two entries apart.
 */
export interface LineStylePreset {
  id: string
  options: LineOptions
}

const { NO, CIRCLE, SQUARE, TOW_LINE, TOP_LINE, BOTTOM_LINE, HALF_CIRCLE } = ArrowStyle
const { SINGLE_LINE, BOLD_LINE } = LineWeightStyle

/** Ends that have no inside to show beside a wide line. */
const thinEnds: ArrowStyle[] = [HALF_CIRCLE, TOW_LINE, TOP_LINE, BOTTOM_LINE]

/**
 * The nesting sets the order of the gallery: the fill changes fastest, the start slowest.
 */
const presets = function* (): Generator<LineStylePreset> {
  for (const start of [NO, CIRCLE, SQUARE])
    for (const end of Object.values(ArrowStyle))
      for (const weight of [SINGLE_LINE, BOLD_LINE])
        for (const dash of Object.values(DashedLineType))
          for (const fill of [true, false]) {
            // With 11 ends besides `NO` and 5 dashes, each start gives 11 × 5 × 2 = 110 single
            // lines and (11 − 4) × 5 = 35 bold ones, which are hollow only. Three starts make 3 ×
            // 145 = 435.
            if (end === NO || (weight === BOLD_LINE && (fill || thinEnds.includes(end)))) continue
            yield {
              id: [weight, dash, start, end, fill].join('_'),
              options: {
                lineWeightStyle: weight,
                dashedLineType: dash,
                style: LineStyle.STRAIT,
                startArrow:
                  start === NO
                    ? { enable: false, arrowLen: 0 }
                    : { enable: true, style: start, arrowFill: fill, arrowLen: 0 },
                endArrow: { enable: true, style: end, arrowFill: fill },
              },
            }
          }
}

/**
 * Built once at loading, so all users of the gallery share these objects.
 */
export const lineStylePresets = [...presets()]
