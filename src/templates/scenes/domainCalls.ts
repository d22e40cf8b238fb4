/*
 * Draws an order being submitted, paid for and looked up as a sequence diagram. Nested `call`
 * values say who is called inside whom, and `sequence` turns them, together with the table of
 * participants, into the rest of the scene.
 */
import { ink, straight, white } from './looks'
import type { Scene } from './scene'
import { call, sequence } from './sequence'

/**
 * No `nodes` are written here although Scene requires them, so the spread of `sequence(...)` has
 * to supply them. The calls name participants by their keys in the table, so a renamed key has to
 * be changed in the calls too.
 */
export default {
  title: '领域驱动设计调用时序图',
  desc: '一笔订单从提交到查询，怎样穿过门面、应用层和领域层',
  kind: 'SEQUENCE_DIAGRAM',
  order: 1,
  size: [1211, 1138],
  look: { ...white, color: ink },
  lineLook: straight,
  ...sequence(
    {
      顾客: 'SEQUENCE_ACTOR',
      订单门面: 'CONTROL_OBJECT',
      应用服务: 'SEQUENCE_OBJECT',
      领域服务: 'SEQUENCE_OBJECT',
      订单: 'ENTITY_OBJECT',
      库存: 'ENTITY_OBJECT',
    },
    [110, 198],
    [
      call(
        '订单门面',
        '提交订单',
        '待支付',
        call(
          '应用服务',
          '创建订单',
          '订单号',
          call(
            '领域服务',
            '校验并生成',
            '新订单',
            call('库存', '锁定', '已锁定'),
            call('订单', '新建', '订单'),
          ),
        ),
      ),
      call(
        '订单门面',
        '支付',
        '支付成功',
        call(
          '应用服务',
          '确认支付',
          '已确认',
          call('领域服务', '结算', '已结算', call('订单', '标记已付', '已付'), call('库存', '扣减', '剩余')),
        ),
      ),
      call('订单门面', '查看进度', '配送中', call('应用服务', '查询', '状态', call('订单', '读取', '订单'))),
    ],
  ),
} satisfies Scene
