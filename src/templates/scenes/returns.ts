/*
 * Draws the handling of returned goods with five decisions, in the style of a hand sketch. The
 * path winds: along the top row, down the column at 494, back to the left along 430 and then right
 * again along 560. Goods that do not match their description go back to `review`, and the other
 * paths end in `done`.
 */
import { angled, ink, openHead, white } from './looks'
import { check, end, start, step, wait } from './parts'
import type { Scene, SceneNode } from './scene'

/**
 * Takes the node of `check` with its look and adds a size of 140 by 80, so the decisions do not
 * depend on the size of the type.
 */
const decide = (x: number, y: number, text: string): SceneNode => ({ ...check(x, y, text), size: [140, 80] })

/**
 * `done` is reached on three different sides: from the refusal at the top, from the refund on the
 * left and from the new shipment at the bottom. `explain` likewise serves two refusals, one
 * arriving on its left and one from below.
 */
export default {
  title: '退换货处理流程图',
  desc: '多分支的通用流程图：从提交申请到退款或重新发货',
  kind: 'PROCESS_DIAGRAM',
  size: [907, 655],
  look: { ...white, color: ink },
  lineLook: { ...angled, ...openHead },
  sketch: { enableStroke: true, enableFill: false, roughness: 2 },
  nodes: {
    ask: start(130, 60, '申请退换货'),
    form: { type: 'MANUAL_INPUT', mid: [312, 60], size: [110, 56], text: '填写原因' },
    inTime: decide(494, 60, '在保期内？'),
    explain: step(667, 60, '说明拒绝原因'),
    review: decide(494, 180, '审核通过？'),
    sendBack: decide(494, 300, '需要寄回？'),
    address: step(494, 430, '发送寄回地址'),
    parcel: wait(312, 430, '等待包裹'),
    inspect: step(130, 430, '仓库验收'),
    matches: decide(130, 560, '描述相符？'),
    exchange: decide(312, 560, '想要换货？'),
    resend: step(494, 560, '重新发货'),
    refund: step(667, 430, '原路退款'),
    done: end(830, 430, '售后完成'),
  },
  lines: [
    ['ask.right', 'form.left'],
    ['form.right', 'inTime.left'],
    ['inTime.right', 'explain.left', '否'],
    ['explain.right', 'done.top'],
    ['inTime.bottom', 'review.top', '是'],
    ['review.right', 'explain.bottom', '否'],
    ['review.bottom', 'sendBack.top', '是'],
    ['sendBack.right', 'refund.top', '否'],
    ['sendBack.bottom', 'address.top', '是'],
    ['address.left', 'parcel.right'],
    ['parcel.left', 'inspect.right'],
    ['inspect.bottom', 'matches.top'],
    ['matches.left', 'review.left', '否'],
    ['matches.right', 'exchange.left', '是'],
    ['exchange.right', 'resend.left', '是'],
    ['exchange.top', 'refund.bottom', '否'],
    ['refund.right', 'done.left'],
    ['resend.right', 'done.bottom'],
  ],
} satisfies Scene
