/*
 * Draws small flow charts from strings, then moves or tidies their steps and checks the ways that
 * the arrows take. A step is written as its name and two coordinates, an arrow as its two steps,
 * each with a side, and sometimes a word for the line. Lines are picked by their index in the
 * arrow list, so reordering the arrows changes what a test looks at. Most checks ask for bends,
 * sides or bounds instead of exact points.
 */
import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import type { SvgConnectorLine } from '@/lines'
import { crossingsOf, runsThrough } from '@/lines/bestSides'
import { sideOf } from '@/lines/lineSides'
import { drawAndTidy, drawChart, joinsOn, moveTo } from './testChart'
import { isStraight } from './withoutHarm'

/**
 * The list holds the segments of the way, and two neighbours meet in one bend.
 */
const bendsOf = ({ line }: SvgConnectorLine) => line.list.length - 1
/**
 * Keeps what stands before the first underscore, so BOTTOM_MIDDLE counts as BOTTOM; the start
 * comes first.
 */
const sidesOf = ({ start, end }: SvgConnectorLine) =>
  [start, end].map((one) => sideOf(one).split('_')[0]).join(' ')

it('has a single bend where an older arrow can turn elsewhere', () => {
  const { lines } = drawChart(
    ['ask 253 465', 'good? 540 590', 'do 253 590', 'end 826 465'],
    ['do TOP end LEFT', 'ask RIGHT good? TOP'],
  )
  // The older arrow, from do, has ask right above it and must turn below that, hence three bends.
  // The newer one needs just to go right and then down.
  expect(lines.map(bendsOf)).toEqual([3, 1])
})

it('leaves room for an arrow that turns in the same gap', () => {
  const { lines } = drawChart(
    ['good? 709 380', 'lend 709 510', 'valid? 988 510', 'return 429 629', 'do 988 380'],
    ['good? RIGHT do LEFT yes', 'lend RIGHT do LEFT', 'do BOTTOM valid? TOP', 'valid? LEFT return RIGHT'],
  )
  // Segment 1 is the upright part between the two columns. Both arrows leave at the height of 510
  // towards each other, so the one going up has to turn further left than the one going down; the
  // difference is signed for that reason.
  const [up, down] = [lines[1], lines[3]].map((line) => line.drawnSegments()[1].xStart)
  expect(down - up).toBeGreaterThan(14)
})

it('runs straight where one back does so only since it was tidied', () => {
  const { canvas, lines, steps } = drawAndTidy(
    ['repair 500 200', 'works? 500 420'],
    ['works? RIGHT repair RIGHT no'],
  )
  const [repair, works] = [...steps.values()]
  // Joined only after tidying, on the two sides that face each other. The first arrow has to leave
  // that direct way free and go round by the side.
  const back = joinsOn(canvas)(repair, AnchorPosition.BOTTOM_MIDDLE, works, AnchorPosition.TOP_MIDDLE)
  expect([lines[0], back].map(isStraight)).toEqual([false, true])
})

// Spaced evenly from 900 to 300, the right column would have letter at 450, almost level with
// review? at 445, whose last arrow leaves to the right at about that height.
it('stays clear when a column gets even gaps', () => {
  const { lines } = drawAndTidy(
    [
      ...['edit 720 300', 'review? 450 445', 'good? 450 610', 'bind 450 755', 'sold? 450 900'],
      ...['count 720 900', 'tax 720 803', 'royalty 720 707', 'letter 720 510'],
    ],
    [
      ...[
        'review? BOTTOM good? TOP',
        'good? BOTTOM bind TOP',
        'bind BOTTOM sold? TOP',
        'sold? RIGHT count LEFT',
      ],
      ...['count TOP tax BOTTOM', 'tax TOP royalty BOTTOM', 'royalty TOP letter BOTTOM'],
      ...['letter TOP edit BOTTOM', 'review? RIGHT edit BOTTOM'],
    ],
  )
  // One bend means right and then straight up to edit, with no detour round letter.
  expect(bendsOf(lines.at(-1)!)).toBe(1)
})

// Only the first two arrows of a case are compared with its sides, so the arrows in question stand
// at the top of each list.
it.each([
  {
    what: 'straight to a step almost level, while the one that came to it there goes elsewhere',
    steps: ['urgent? 560 50', 'note 330 50', 'plan 120 50', 'drive 560 183'],
    arrows: [
      'note LEFT plan RIGHT',
      'plan BOTTOM drive LEFT',
      'urgent? LEFT note RIGHT no',
      'urgent? BOTTOM drive TOP yes',
    ],
    moved: ['plan 150 200'],
    sides: ['LEFT TOP', 'RIGHT LEFT'],
  },
  {
    what: 'straight to a step almost above, past the branch that comes to it',
    steps: ['funds? 452 260', 'amount 654 260', 'less 452 400'],
    arrows: ['funds? BOTTOM less TOP no', 'less RIGHT amount BOTTOM', 'amount LEFT funds? RIGHT'],
    moved: ['less 640 400'],
    sides: ['BOTTOM LEFT', 'TOP BOTTOM'],
  },
  {
    what: 'straight again once nothing stands in between',
    steps: ['one 500 620', 'two 500 510', 'three 500 400'],
    arrows: ['one TOP two BOTTOM', 'two TOP three BOTTOM'],
    moved: ['two 506 290', 'three 500 150'],
    sides: ['TOP BOTTOM', 'TOP BOTTOM'],
  },
  {
    what: 'from the side where its way leads, without a hook',
    steps: [
      ...['start 110 60', 'ask 312 60', 'big? 530 60', 'list 312 192', 'stop 110 192', 'again 530 192'],
      ...['give 530 324', 'mail 530 456', 'join 312 456', 'keep 110 456', 'end 110 568'],
    ],
    arrows: [
      ...['again LEFT ask BOTTOM', 'big? BOTTOM again TOP', 'start RIGHT ask LEFT', 'ask RIGHT big? LEFT'],
      ...['give BOTTOM mail TOP', 'mail LEFT join RIGHT', 'join LEFT keep RIGHT', 'keep BOTTOM end TOP'],
      ...['give LEFT list BOTTOM', 'list LEFT stop RIGHT'],
    ],
    moved: ['again 530 590'],
    sides: ['TOP BOTTOM', 'RIGHT RIGHT'],
  },
])('goes $what when steps are moved', ({ steps, arrows, moved, sides }) => {
  const { canvas, lines, steps: drawn } = drawChart(steps, arrows)
  // The moves run one after the other and the states in between count. In the third case two goes
  // to 290 while three still stands at 400, between it and one; the second move clears the way.
  for (const place of moved) {
    const [name, x, y] = place.split(' ')
    moveTo(canvas, drawn.get(name)!, +x, +y)
  }
  expect(lines.slice(0, 2).map(sidesOf)).toEqual(sides)
  // Looks at all lines, as a better way for the first two must not be paid for with a crossing
  // elsewhere.
  expect(lines.map(crossingsOf).some(Boolean)).toBe(false)
})

it('leaves a taken corner of its decision right beside that, not around the drawing', () => {
  const { lines } = drawChart(
    ['quote? 460 100', 'deal? 700 100', 'sign 700 230', 'read 700 340', 'pay 460 340'],
    [
      ...['quote? RIGHT deal? LEFT', 'deal? BOTTOM sign TOP', 'sign BOTTOM read TOP', 'read LEFT pay RIGHT'],
      'deal? BOTTOM pay RIGHT',
    ],
  )
  // The steps deal?, sign and read share the column at 700, so a right bound below that means the
  // arrow runs down between the columns, not round the outside.
  expect(lines.at(-1)!.canvasBounds().right).toBeLessThan(700)
})

it('comes from outside to the side that it ends on, also when tidying gives it another one', () => {
  const { canvas, lines, steps } = drawAndTidy(
    [
      ...['start 110 60', 'ask 312 60', 'big? 530 60', 'old? 800 60', 'talk 800 192', 'again 530 192'],
      ...['rich? 800 324', 'give 530 324', 'hold 800 456', 'mail 530 456', 'join 312 456', 'keep 110 456'],
      ...['end 110 568', 'list 312 192', 'stop 110 192'],
    ],
    [
      ...[
        'start RIGHT ask LEFT',
        'ask RIGHT big? LEFT',
        'big? RIGHT old? LEFT yes',
        'big? BOTTOM again TOP no',
      ],
      ...['again LEFT ask BOTTOM', 'old? BOTTOM talk TOP yes', 'old? RIGHT hold RIGHT rich'],
      ...['talk BOTTOM rich? TOP', 'rich? LEFT give RIGHT yes', 'rich? BOTTOM hold TOP no'],
      ...['give BOTTOM mail TOP', 'hold LEFT mail RIGHT', 'mail LEFT join RIGHT', 'join LEFT keep RIGHT'],
      ...['keep BOTTOM end TOP', 'give LEFT list BOTTOM', 'list LEFT stop RIGHT'],
    ],
  )
  // Puts again far below ask, so that the arrow between them, index 4, has to find a new way
  // before the tidying.
  moveTo(canvas, steps.get('again')!, 530, 590)
  canvas.beautyDraw()
  const { xStart, xEnd } = lines[4].drawnSegments().at(-1)!
  const isUpright = Math.abs(xStart - xEnd) < 1
  // Leaves open which side tidying chooses, but ties the last segment to it: upright for the top
  // or bottom, level for the left or right.
  expect(isUpright).toBe(['TOP', 'BOTTOM'].includes(sideOf(lines[4].end)))
})

it('runs through no other step when both its own are moved together', () => {
  const { canvas, lines, steps } = drawChart(
    ['ask 300 200', 'tell 515 485', 'between 515 200'],
    ['ask RIGHT tell LEFT'],
  )
  const [ask, tell, between] = [...steps.values()]
  // Called before the move; the function it returns is run once both steps have their new places.
  const settle = canvas.lineLineInstance!.watchSides(ask.id, tell.id)
  // The same offset keeps the two steps as they were to each other. Only their place beside
  // between changes, which stays at 515, level with ask.
  for (const step of [ask, tell]) step.move({ offsetX: 60 })
  settle()
  canvas.lineLineInstance!.bendAround([ask.id, tell.id])
  expect(runsThrough(lines[0], [between.borderPos()])).toBe(false)
})
