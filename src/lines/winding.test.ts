/*
 * Checks which sides lines leave and enter, and how they bend, once they are settled among shapes
 * and other lines. Shapes are 100 wide and 40 high and are given by their left upper corners. A
 * test connects dots, which leads the line just as asked, and then calls what may change it:
 * settleNew for a line just drawn, bendAround for shapes laid in the way, watchSides around a
 * move, or unwind for tidying. The results are read from the ends and the drawn parts of the
 * lines, often of an older line that has to give way to the new one.
 */
import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import { areaOfPart } from './othersOf'
import { liesOn } from './keepApart'
import { passOthers } from './bestSides'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { layerOver } from './testLayer'
import { labelPlace } from './view/labelPlace'
import { settleLed, settleNew } from './settleLine'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition

/** A layer over shapes, and what joins two of them at their dots. */
function joinsOver(places: Record<string, [x: number, y: number]>) {
  // Tests that move a shape keep the record that they pass in and replace an entry of it; the
  // layer then finds the shape at its new place.
  const layer = layerOver(places)
  const connect = (from: string, leaves: AnchorPosition, to: string, enters: AnchorPosition) =>
    layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!
  return { layer, connect }
}

it('bends a line around a shape that is laid on it, until that has gone', () => {
  const places: Record<string, [number, number]> = { from: [0, 0], to: [0, 300], other: [400, 150] }
  const { layer, connect } = joinsOver(places)
  const line = connect('from', BOTTOM_MIDDLE, 'to', TOP_MIDDLE)
  // Returns the x at which the parts start: a single number means that the line is straight.
  const lay = (x: number) => {
    places.other = [x, 150]
    layer.bendAround(['other'])
    return line.drawnSegments().map(({ xStart }) => xStart)
  }
  // From 200 to 300 the shape is clear of the line at 50, so this is the state to which the line
  // must return.
  expect(lay(200)).toEqual([50])
  const around = lay(20)
  expect(around.length).toBe(5)
  // The shape now reaches from 20 to 120 across the line, so some part has to run outside of
  // these.
  expect(around.some((x) => x < 20 || x > 120)).toBe(true)
  // The bent line goes through its saved form and back, and must still know afterwards that it may
  // become straight.
  line.read(JSON.parse(JSON.stringify(line)))
  expect(lay(200)).toEqual([50])
})

it.each([
  ['past both its steps that was pulled from the top of one to that of the other', TOP_MIDDLE, 3],
  ['straight that was only let go on a wrong side', BOTTOM_MIDDLE, 1],
])('leads a new arrow %s', (_, enters, parts) => {
  // The rows differ just in the side entered. From top to top the arrow goes up, across and down,
  // and keeps these 3 parts; from top to bottom it is led level between the two facing sides.
  const line = joinsOver({ from: [0, 100], to: [300, 100] }).connect('from', TOP_MIDDLE, 'to', enters)
  settleNew(line)
  expect(line.drawnSegments().length).toBe(parts)
})

it('leads a new arrow around both its steps where it was drawn so from corner to corner', () => {
  const line = joinsOver({ from: [300, 0], to: [0, 200] }).connect('from', RIGHT_MIDDLE, 'to', BOTTOM_MIDDLE)
  settleNew(line)
  // Both ends stay at the dots where they were drawn, the right side of one and the bottom of the
  // other, although the facing sides are nearer.
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([400, 20, 50, 240])
})

it('leaves a line that was led past both its steps beside one that ends between them', () => {
  const { layer, connect } = joinsOver({ above: [0, 0], beside: [400, 150], below: [0, 300] })
  // This arrow comes up into the bottom of the upper shape at x 50. A straight line between the
  // two shapes would lie on it from 170 to 40, which is why tidying must leave the other one at
  // the left.
  connect('beside', LEFT_MIDDLE, 'above', BOTTOM_MIDDLE)
  const line = connect('below', LEFT_MIDDLE, 'above', LEFT_MIDDLE)
  layer.unwind()
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([0, 320, 0, 20])
})

it('ends a new arrow where it was let go, also where it has to leave by another side', () => {
  const { connect } = joinsOver({ between: [0, 100], decision: [200, 100], below: [0, 220] })
  connect('between', RIGHT_MIDDLE, 'decision', LEFT_MIDDLE)
  const line = connect('below', TOP_MIDDLE, 'decision', TOP_MIDDLE)
  settleNew(line)
  // The way up from the lower shape is blocked by the one between, so the start may change sides.
  // Just the end is checked, since that must stay at the top where it was let go.
  expect([line.xEnd, line.yEnd]).toEqual([250, 100])
})

it.each([
  ['straight, once its steps stand above each other', 70, 1],
  ['around as before, where they stood so', 0, 3],
])('leads an arrow from side to side %s', (_, x, parts) => {
  const places: Record<string, [number, number]> = { from: [x, 0], to: [0, 200] }
  const { layer, connect } = joinsOver(places)
  const line = connect('from', RIGHT_MIDDLE, 'to', RIGHT_MIDDLE)
  // The rows end in the same position and differ in where the shape stood before, so this has to
  // be called ahead of the move. What it returns is called after it.
  const settle = layer.watchSides('from')
  places.from = [0, 50]
  settle()
  expect(line.drawnSegments().length).toBe(parts)
})

it('leads an arrow with two bends away from the dot where the next one starts', () => {
  const { connect } = joinsOver({ first: [500, 0], decision: [0, 200], next: [500, 200] })
  const first = connect('first', LEFT_MIDDLE, 'decision', RIGHT_MIDDLE)
  // The bend lies halfway between 500 and 100, so the last part runs into the decision from 300 to
  // 100 at the height of its right dot.
  expect(first.drawnSegments()[1].xStart).toBe(300)
  settleNew(connect('decision', RIGHT_MIDDLE, 'next', LEFT_MIDDLE))
  // The next arrow leaves by that dot and would share this stretch. Below 140 the upright part
  // comes down close to the decision, whose border is at 100, or over the shape itself.
  expect(first.drawnSegments()[1].xStart).toBeLessThan(140)
})

it('leads an arrow with one bend away from the dot where the next one starts', () => {
  const { connect } = joinsOver({ from: [0, 100], step: [200, 0], next: [200, 250] })
  const first = connect('from', RIGHT_MIDDLE, 'step', BOTTOM_MIDDLE)
  expect([first.xEnd, first.yEnd]).toEqual([250, 40])
  settleNew(connect('step', BOTTOM_MIDDLE, 'next', TOP_MIDDLE))
  // The next arrow goes straight down from the bottom at (250, 40), so the older one gives up that
  // dot and enters at the left side.
  expect([first.xEnd, first.yEnd]).toEqual([200, 20])
})

it('leads an arrow past the word of another one, and beside a border that has come to lie under it', () => {
  // Two shapes above a decision, and the border between their lanes.
  const edges = [{ left: -100, top: 118, right: 600, bottom: 122 }]
  const places: Record<string, [number, number]> = { left: [0, 50], above: [180, 50], decision: [180, 150] }
  const { layer, connect } = joinsOver(places)
  // The layer asks for the borders through this option, so it has to be set before lines are led
  // again.
  layer.options.edgesNow = () => edges
  const named = connect('decision', TOP_MIDDLE, 'above', BOTTOM_MIDDLE)
  named.setMiddleDesc('yes')
  const line = connect('decision', RIGHT_MIDDLE, 'left', BOTTOM_MIDDLE)
  // No shape is named, yet the lines are led anew with the border and the word in place.
  layer.bendAround([])
  // The way goes right, up, across and up again, so the third part is the level one. It runs
  // between 90, where the upper shapes end, and 150, where the decision begins.
  const { yStart: y } = line.drawnSegments()[2]
  const { top, bottom } = labelPlace(named, 'middle', edges).box
  expect(y < 118 || y > 122).toBe(true)
  // The line has to cross the named arrow, but above or below its word.
  expect(y < top || y > bottom).toBe(true)
})

it('leads neighbours straight into each other when tidying, and what came in there to another side', () => {
  const { layer, connect } = joinsOver({ call: [0, 0], pays: [0, 150], take: [250, 80] })
  const around = connect('call', LEFT_MIDDLE, 'pays', LEFT_MIDDLE)
  const other = connect('take', TOP_MIDDLE, 'call', BOTTOM_MIDDLE)
  layer.unwind()
  expect([around.xStart, around.yStart, around.xEnd, around.yEnd]).toEqual([50, 40, 50, 150])
  // The straight arrow now leaves by the bottom dot that this one had entered, so this one moves
  // to the right side.
  expect([other.xEnd, other.yEnd]).toEqual([100, 20])
})

it('leads both branches of a decision straight, when each holds the side of the other', () => {
  const { layer, connect } = joinsOver({ decision: [0, 0], below: [0, 150], beside: [250, 0] })
  const [no, yes] = [
    connect('decision', RIGHT_MIDDLE, 'below', RIGHT_MIDDLE),
    connect('decision', BOTTOM_MIDDLE, 'beside', BOTTOM_MIDDLE),
  ]
  no.setMiddleDesc('no')
  yes.setMiddleDesc('yes')
  layer.unwind()
  // Going straight takes the dot of the other branch for both of them, so neither could do it
  // while the other one stayed. They have to exchange their sides.
  expect([no, yes].map(({ xStart, yStart, xEnd, yEnd }) => [xStart, yStart, xEnd, yEnd])).toEqual([
    [50, 40, 50, 150],
    [100, 20, 250, 20],
  ])
})

const lieOnEachOther = (one: SvgConnectorLine, other: SvgConnectorLine) =>
  liesOn(one, other.drawnSegments().map(areaOfPart))

it('leads arrows of different steps apart, however they came to lie on each other', () => {
  const places: Record<string, [number, number]> = {
    call: [0, 120],
    asked: [0, 240],
    refuse: [240, 0],
    signed: [300, 400],
    below: [240, 500],
  }
  const { layer, connect } = joinsOver(places)
  // Each has a single bend.
  const refused = connect('asked', RIGHT_MIDDLE, 'refuse', BOTTOM_MIDDLE)
  // The upright parts stand at 290 and 350, so for now the arrows cross without sharing a stretch.
  const back = connect('signed', TOP_MIDDLE, 'call', RIGHT_MIDDLE)
  expect(lieOnEachOther(refused, back)).toBe(false)
  const settle = layer.watchSides('signed')
  // The top dot moves from 350 to 290, right under the upright part of the other arrow; led with
  // one bend as before, they would share the way between 260 and 140.
  places.signed = [240, 400]
  settle()
  expect(lieOnEachOther(refused, back)).toBe(false)
  // The ends keep their dots, so the arrows are held apart by more bends and not by other sides.
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([290, 400, 100, 140])
  // Alone again, it has no more bends than it needs.
  layer.dropLine(refused)
  layer.unwind()
  expect(back.drawnSegments().length).toBe(2)

  // A step is laid on a short arrow beside a long one.
  const short = connect('asked', TOP_MIDDLE, 'call', BOTTOM_MIDDLE)
  const long = connect('call', LEFT_MIDDLE, 'below', LEFT_MIDDLE)
  // The line of this shape has been dropped, so it can serve as an obstacle: from 180 to 220 it
  // fills most of the short arrow's way between 160 and 240.
  places.refuse = [0, 180]
  layer.bendAround(['refuse'])
  expect(short.drawnSegments().length).toBe(5)
  // The long arrow passes to the left of the same shapes, where the short one could also go
  // around.
  expect(lieOnEachOther(short, long)).toBe(false)
})

it('leads an arrow away from a straight one that is drawn over it', () => {
  const { connect } = joinsOver({ from: [0, 100], to: [400, 300], above: [200, 0], below: [200, 400] })
  const older = connect('from', RIGHT_MIDDLE, 'to', LEFT_MIDDLE)
  const straight = connect('above', BOTTOM_MIDDLE, 'below', TOP_MIDDLE)
  // Shows that the two do meet at first: the bend of the older one is halfway between 100 and 400,
  // at 250, where the straight one runs.
  expect(lieOnEachOther(older, straight)).toBe(true)
  settleNew(straight)
  expect(lieOnEachOther(older, straight)).toBe(false)
})

it('leads a new arrow away from the dot where a straight one leaves', () => {
  const { connect } = joinsOver({ from: [0, 0], to: [0, 300], beside: [250, 150] })
  connect('from', BOTTOM_MIDDLE, 'to', TOP_MIDDLE)
  const line = connect('beside', LEFT_MIDDLE, 'from', BOTTOM_MIDDLE)
  settleNew(line)
  // Entering at the bottom would lay the arrow on the straight one from 170 up to 40, so it ends
  // at the right side.
  expect([line.xEnd, line.yEnd]).toEqual([100, 20])
})

it('leads an arrow back around a step where a short arrow with a word leaves no room between', () => {
  const { connect } = joinsOver({ look: [200, 0], agrees: [200, 120], job: [50, 120], fine: [200, 300] })
  const short = connect('agrees', LEFT_MIDDLE, 'job', RIGHT_MIDDLE)
  short.setMiddleDesc('to a part')
  const back = connect('fine', LEFT_MIDDLE, 'look', TOP_MIDDLE)
  // The upright part first goes through the gap from 150 to 200, which the short arrow and its
  // word fill.
  expect(back.drawnSegments()[1].xStart).toBeGreaterThan(150)
  passOthers(back)
  // Past 50 it runs to the left of the shape where the short arrow ends.
  expect(back.drawnSegments()[1].xStart).toBeLessThan(50)
})

it('leads a new arrow that was pulled straight down from the side of a step by its lower border', () => {
  const { connect } = joinsOver({ from: [0, 0], to: [55, 150] })
  const line = connect('from', RIGHT_MIDDLE, 'to', TOP_MIDDLE)
  settleNew(line)
  // From the right side at 100 to the top at 105 there would be a step of just 5 units. Leaving at
  // the bottom, the arrow has a level part of 55.
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([50, 40, 105, 150])
})

it('leads an arrow that ran around its steps the short way once one of them has gone past the other', () => {
  const places: Record<string, [number, number]> = { moved: [250, 0], to: [0, 150], beside: [250, 150] }
  const { layer, connect } = joinsOver(places)
  const line = connect('moved', BOTTOM_MIDDLE, 'to', LEFT_MIDDLE)
  connect('to', RIGHT_MIDDLE, 'beside', LEFT_MIDDLE)
  const settle = layer.watchSides('moved')
  places.moved = [250, 300]
  settle()
  // With the shape below, one bend is enough: out of its left side and up into the bottom of the
  // other. The right side there belongs to the arrow to its neighbour.
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([250, 320, 50, 190])
})

it('leaves an arrow on its way around when tidying, where another one would have to cross it for a straight one', () => {
  const { layer, connect } = joinsOver({
    report: [0, 0],
    kind: [250, 150],
    damage: [450, 0],
    next: [450, 150],
  })
  const over = connect('damage', TOP_MIDDLE, 'report', TOP_MIDDLE)
  connect('kind', RIGHT_MIDDLE, 'next', LEFT_MIDDLE)
  connect('damage', BOTTOM_MIDDLE, 'next', TOP_MIDDLE)
  // This arrow enters the left side at (450, 20) after a level part from 300. A straight way from
  // there to the first shape would lie on that part, so the long one must stay.
  const into = connect('kind', TOP_MIDDLE, 'damage', LEFT_MIDDLE)
  layer.unwind()
  // 500 and 50 are middles of upper or lower borders; a straight arrow would go from 450 to 100.
  expect([over.xStart, over.xEnd]).toEqual([500, 50])
  expect([into.xStart, into.yStart, into.xEnd, into.yEnd]).toEqual([300, 150, 450, 20])
})

it('leaves by the other side when its end was led to where the way would cross another arrow', () => {
  const { connect } = joinsOver({ near: [0, 200], first: [250, 165], second: [250, 240], last: [250, 340] })
  connect('first', BOTTOM_MIDDLE, 'second', TOP_MIDDLE)
  const back = connect('last', RIGHT_MIDDLE, 'near', RIGHT_MIDDLE)
  settleLed(back, back.start)
  // The target's dot is at 220, between 205 and 240 where the short arrow runs at x 300. Coming
  // from the right the way would cross it, so the arrow leaves at the left.
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([250, 360, 100, 220])
})

it.each([
  ['the decision', 'decision', 200],
  ['the step below it', 'below', 300],
])('leads the way back from %s around the other side once a branch has come to lie there', (_, from, y) => {
  const places: Record<string, [number, number]> = {
    first: [0, 100],
    decision: [0, 200],
    branch: [300, 200],
    below: [0, 300],
  }
  const { layer, connect } = joinsOver(places)
  connect('first', BOTTOM_MIDDLE, 'decision', TOP_MIDDLE)
  connect('decision', BOTTOM_MIDDLE, 'below', TOP_MIDDLE).setMiddleDesc('yes')
  const branch = connect('decision', RIGHT_MIDDLE, 'branch', LEFT_MIDDLE)
  branch.setMiddleDesc('no')
  const back = connect(from, LEFT_MIDDLE, 'first', LEFT_MIDDLE)
  back.setMiddleDesc('again')
  const settle = layer.watchSides('branch')
  // The branch now lies to the left, so it takes the left side of the decision and bars the way
  // back there, also the one that comes from the step below and passes the decision.
  places.branch = [-300, 200]
  settle()
  expect([branch.xStart, branch.xEnd]).toEqual([0, -200])
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([100, y + 20, 100, 120])
})

it('leads a way back away from where another arrow arrives, however their dots were chosen', () => {
  const { layer, connect } = joinsOver({ first: [0, 0], decision: [0, 120], later: [-300, 300] })
  connect('first', BOTTOM_MIDDLE, 'decision', TOP_MIDDLE)
  const back = connect('decision', LEFT_MIDDLE, 'first', LEFT_MIDDLE)
  // The end is given as a freely chosen point, yet it lies on the middle of the left side, where
  // the way back starts. The two have to be recognised as the same dot.
  const line = layer.connect('later', 'decision', {
    line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, TOP_MIDDLE],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y: 50 }],
  })!
  settleNew(line)
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([100, 140, 100, 20])
})

// In these rows a dot lies in line with a border of the other shape: both at y 100 in the first,
// both at x 0 in the second, both at x 100 in the third. The direct way would run along that
// border.
it.each([
  ['down from the side of a step', 'beside', BOTTOM_MIDDLE, 'level', TOP_MIDDLE],
  ['up from the side of a step', 'below', RIGHT_MIDDLE, 'level', LEFT_MIDDLE],
  ['down onto the side of a step', 'above', BOTTOM_MIDDLE, 'level', RIGHT_MIDDLE],
])('leads no new arrow along a border that was drawn %s', (_, from, leaves, to, enters) => {
  const { connect } = joinsOver({ level: [0, 100], beside: [300, 60], below: [-100, 200], above: [50, 0] })
  const line = connect(from, leaves, to, enters)
  settleNew(line)
  // Parts are level or upright, so one of the two differences is zero and their sum is the length.
  const parts = line
    .drawnSegments()
    .map(({ xStart, yStart, xEnd, yEnd }) => Math.abs(xEnd - xStart + yEnd - yStart))
  expect(parts.length).toBeGreaterThan(1)
  // A bend right at a shape would leave a tiny part, so the shortest one is measured.
  expect(Math.min(...parts)).toBeGreaterThan(15)
})

it('leaves a branch on its side when tidying, where the short way would join that of another one', () => {
  const { layer, connect } = joinsOver({ before: [0, 0], decision: [300, 0], no: [0, 150], yes: [300, 300] })
  connect('before', RIGHT_MIDDLE, 'decision', LEFT_MIDDLE)
  const [no, yes] = [
    connect('decision', BOTTOM_MIDDLE, 'no', RIGHT_MIDDLE),
    connect('decision', RIGHT_MIDDLE, 'yes', RIGHT_MIDDLE),
  ]
  no.setMiddleDesc('no')
  yes.setMiddleDesc('yes')
  layer.unwind()
  // The short way for the second branch goes down from the bottom at x 350, where the first one
  // already runs from 40 to 170. So both keep the sides that they had.
  expect([no.xStart, no.yStart, yes.xStart, yes.yStart]).toEqual([350, 40, 400, 20])
})

it('takes the side towards a step that was moved from a way back that finds another one', () => {
  const places: Record<string, [number, number]> = {
    decision: [300, 100],
    yes: [0, 100],
    no: [300, 250],
    before: [300, -50],
  }
  const { layer, connect } = joinsOver(places)
  connect('before', BOTTOM_MIDDLE, 'decision', TOP_MIDDLE)
  connect('decision', BOTTOM_MIDDLE, 'no', TOP_MIDDLE)
  const yes = connect('decision', LEFT_MIDDLE, 'yes', RIGHT_MIDDLE)
  const back = connect('no', RIGHT_MIDDLE, 'decision', RIGHT_MIDDLE)
  const settle = layer.watchSides('yes')
  places.yes = [600, 250]
  layer.followNodes()
  settle()
  // The moved step now lies to the right and below, so its arrow takes the right side at 400 and
  // needs one bend. The way back gives up that side and arrives at the left, at 300.
  expect([yes.xStart, yes.drawnSegments().length, back.xEnd]).toEqual([400, 2, 300])
})

it('leaves by the other side once its step was moved there, whatever way around the old one there is', () => {
  const places: Record<string, [number, number]> = { decision: [300, 0], step: [0, 10] }
  const { layer, connect } = joinsOver(places)
  const line = connect('decision', LEFT_MIDDLE, 'step', LEFT_MIDDLE)
  settleNew(line)
  const settle = layer.watchSides('step')
  places.step = [600, 100]
  settle()
  // The step has gone from the left to the right of the decision, so one bend from the right side
  // into the top is enough.
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([400, 20, 650, 100])
})

it('leads a way back beside the arrow that it was drawn upon', () => {
  const { connect } = joinsOver({ first: [0, 0], decision: [0, 200] })
  connect('first', BOTTOM_MIDDLE, 'decision', TOP_MIDDLE)
  // Same dots as the first arrow, in the other direction: the two would cover each other
  // completely.
  const back = connect('decision', TOP_MIDDLE, 'first', BOTTOM_MIDDLE)
  settleNew(back)
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([100, 220, 100, 20])
})

it('leaves a branch where it is when a way back is drawn to its dot, and leads that to the free side', () => {
  const { connect } = joinsOver({ decision: [200, 0], branch: [0, 120], below: [200, 120], last: [200, 240] })
  const branch = connect('decision', LEFT_MIDDLE, 'branch', TOP_MIDDLE)
  connect('decision', BOTTOM_MIDDLE, 'below', TOP_MIDDLE)
  connect('below', BOTTOM_MIDDLE, 'last', TOP_MIDDLE)
  const back = connect('last', LEFT_MIDDLE, 'decision', LEFT_MIDDLE)
  settleNew(back)
  expect([branch.xStart, branch.yStart]).toEqual([200, 20])
  // The bottom has an arrow, too, so the right side is the free one for both ends of the way back.
  expect([back.xStart, back.yStart, back.xEnd, back.yEnd]).toEqual([300, 260, 300, 20])
})

it('leaves an arrow beside the dot where a straight one arrives, if any other side means a long way', () => {
  const { connect } = joinsOver({ ask: [0, 0], offer: [260, 0], decide: [0, 110], again: [260, 110] })
  settleNew(connect('ask', RIGHT_MIDDLE, 'offer', LEFT_MIDDLE))
  const down = connect('offer', BOTTOM_MIDDLE, 'decide', TOP_MIDDLE)
  settleNew(connect('decide', RIGHT_MIDDLE, 'again', LEFT_MIDDLE))
  settleNew(connect('again', TOP_MIDDLE, 'offer', BOTTOM_MIDDLE))
  // The straight arrow takes the dot at 310, and this one moves along the border to 285 and stays
  // on the same side. Then it goes level to 50 and down.
  expect(down.drawnSegments().map(({ xStart }) => xStart)).toEqual([285, 285, 50])
})

it('brings no arrow to a short side close beside the one that leaves there', () => {
  const places: Record<string, [number, number]> = { ask: [0, 0], between: [0, 120], answer: [0, 260] }
  const { connect } = joinsOver({ ...places, first: [-200, 0], aside: [-200, 120], next: [260, 260] })
  connect('between', TOP_MIDDLE, 'ask', BOTTOM_MIDDLE)
  connect('first', RIGHT_MIDDLE, 'ask', LEFT_MIDDLE)
  connect('aside', RIGHT_MIDDLE, 'between', LEFT_MIDDLE)
  const line = connect('ask', RIGHT_MIDDLE, 'answer', RIGHT_MIDDLE)
  settleNew(connect('answer', RIGHT_MIDDLE, 'next', LEFT_MIDDLE))
  // This side is just 40 high, so a second end would lie within 20 of the dot in its middle. The
  // arrow enters at the top instead.
  expect([line.xEnd, line.yEnd]).toEqual([50, 260])
})

it('leads an arrow past a shape as before when its own steps have made room for another one', () => {
  const places: Record<string, [number, number]> = { from: [0, 150], to: [330, 0], other: [170, 0] }
  const { layer, connect } = joinsOver(places)
  const line = connect('from', RIGHT_MIDDLE, 'to', LEFT_MIDDLE)
  passOthers(line)
  const past = () => line.drawnSegments()[1].xStart
  // Halfway between its ends the bend would be at 215, and the level part after it would cut
  // through the shape from 170 to 270. It has to come behind that.
  expect(past()).toBeGreaterThan(270)
  places.from = [0, 170]
  // The shape between hasn't moved and isn't named, so the arrow must keep to its way past it
  // while its own start changes.
  layer.bendAround([])
  expect(past()).toBeGreaterThan(270)
})

it('leads an arrow the short way also between two steps that stand close to each other', () => {
  const { connect } = joinsOver({ from: [0, 0], to: [110, 15], other: [0, 100] })
  const line = connect('from', RIGHT_MIDDLE, 'to', LEFT_MIDDLE)
  settleNew(line)
  // The gap is 10 wide, and no part may leave it: a way around the shapes would end farther out.
  expect(line.drawnSegments().every(({ xEnd }) => xEnd >= 100 && xEnd <= 110)).toBe(true)
})

it('leads an arrow around a step away from the dot where that one is joined straight', () => {
  const { layer, connect } = joinsOver({ first: [0, 0], between: [0, 150], last: [0, 300] })
  const around = connect('first', BOTTOM_MIDDLE, 'last', TOP_MIDDLE)
  layer.bendAround(['between'])
  expect([around.xEnd, around.yEnd]).toEqual([50, 300])
  settleNew(connect('last', TOP_MIDDLE, 'between', BOTTOM_MIDDLE))
  // 320 is half the height of the last shape, so the end has gone from its top to a side. Which of
  // the two is left open.
  expect(around.yEnd).toBe(320)
})

it('leads a new arrow past the next step of its row, not around both its ends', () => {
  const { connect } = joinsOver({ from: [0, 100], next: [200, 100], to: [400, 100] })
  const line = connect('from', BOTTOM_MIDDLE, 'to', TOP_MIDDLE)
  settleNew(line)
  expect(line.drawnSegments().length).toBe(3)
  // Both ends are at the lower border, so the arrow passes under the middle shape. From bottom to
  // top it would have had to go around the last one as well.
  expect([line.yStart, line.yEnd]).toEqual([140, 140])
})
