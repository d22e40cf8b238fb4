/*
 * Draws the path of a request through a web site, from visitors by way of content delivery and
 * load balancer to the application server, and on to cache and database. Pictures carry no text,
 * so each name is a text node of its own that must be moved together with its picture.
 */
import { dashed, green, ink, sand, straight, stroke } from './looks'
import { beside, text } from './parts'
import type { Scene, SceneNode } from './scene'

const picture = (type: string, x: number, y: number): SceneNode => ({
  type,
  mid: [x, y],
  size: [60, 56],
  look: { color: stroke },
})
/**
 * Both regions share left edge and width, 70 to 500; only height, place and ground differ. The
 * border comes last and so wins over one in `look`.
 */
const region = (y: number, height: number, look: object): SceneNode => ({
  type: 'DASHED_SPLIT_ROUND_RECT_CONTAINER',
  at: [70, y],
  size: [430, height],
  look: { ...look, border: { color: '#8fa1a7', size: 1, radiusValue: 12 } },
})

/**
 * Names at x 332 clear the right edge of their pictures, 285 + 30 = 315. `cdn` has its name on the
 * left, because a line leaves it on the right.
 */
export default {
  title: '网站服务架构图',
  desc: '内容分发、负载均衡、应用、缓存和数据库',
  kind: 'ARCHITECTURE_DIAGRAM',
  size: [569, 680],
  look: { color: ink },
  lineLook: straight,
  nodes: {
    app: region(250, 210, { fill: green.fill }),
    store: region(500, 140, { fill: sand.fill }),
    users: picture('USER_GROUP', 285, 60),
    cdn: picture('CDN', 285, 180),
    files: picture('LAYER_GROUP', 450, 180),
    balance: picture('NGINX', 285, 300),
    server: picture('TOMCAT', 285, 410),
    cache: picture('REDIS', 190, 565),
    database: picture('MYSQL', 380, 565),
    usersName: beside(332, 60, '访客'),
    cdnName: text(220, 180, '内容分发'),
    filesName: text(450, 225, '静态文件'),
    balanceName: beside(332, 300, '负载均衡'),
    serverName: beside(332, 410, '应用服务器'),
    cacheName: text(190, 616, '缓存'),
    databaseName: text(380, 616, '数据库'),
    appName: { ...beside(84, 276, '应用区'), look: { fontWeight: 'bold' } },
    storeName: { ...beside(84, 526, '数据区'), look: { fontWeight: 'bold' } },
  },
  lines: [
    ['users.bottom', 'cdn.top'],
    ['cdn.right', 'files.left', '', dashed],
    ['cdn.bottom', 'balance.top'],
    ['balance.bottom', 'server.top'],
    ['server.bottom', 'cache.top'],
    ['server.bottom', 'database.top'],
  ],
} satisfies Scene
