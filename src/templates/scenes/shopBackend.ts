/*
 * Draws a shop's backend as boxes within boxes, with no lines at all: what belongs together is
 * shown by nesting alone. The places are absolute, also inside a container, so moving a container
 * means moving what it holds. Each `layer` call yields several nodes, which are spread into the
 * same record as the containers.
 */
import { blue, green, ink, mist, sand } from './looks'
import { layer } from './parts'
import type { Scene } from './scene'

/**
 * The upper layers are 96 high and start 120 apart, which leaves gaps of 24. `platform` ends at
 * 464 + 272 = 736, again 24 above the end of `shop` at 760.
 */
export default {
  title: '商城后端架构图',
  desc: '网关、微服务、数据与平台，装在一个可以折叠的容器里',
  kind: 'ARCHITECTURE_DIAGRAM',
  size: [832, 800],
  look: { color: ink },
  nodes: {
    shop: {
      type: 'COLLAPSE_RECTANGLE_CONTAINER',
      at: [40, 40],
      size: [752, 720],
      header: { title: '商城后端架构', fill: '#d7e5e8', height: 40, fontSize: 16 },
      look: mist,
    },
    ...layer('entry', [64, 104, 704, 96], green, '接入', '负载均衡', '服务网关', '登录鉴权', '限流熔断'),
    ...layer('service', [64, 224, 704, 96], blue, '微服务', '商品', '订单', '库存', '支付'),
    ...layer('data', [64, 344, 704, 96], sand, '数据', '关系数据库', '缓存', '消息队列', '搜索引擎'),
    platform: {
      type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER',
      at: [64, 464],
      size: [704, 272],
      look: { fill: '#ffffff', border: { color: '#8fa1a7', style: 'dashed' } },
    },
    ...layer('run', [84, 484, 664, 108], mist, '容器平台', '弹性伸缩', '服务发现', '配置中心'),
    ...layer('care', [84, 608, 664, 108], mist, '运维', '持续交付', '监控告警', '日志分析'),
  },
} satisfies Scene
