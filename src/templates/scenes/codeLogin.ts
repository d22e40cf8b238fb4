/*
 * Describes a login by text message code as participants and two nested calls, which sequence
 * turns into parts of the scene. A call inside another is made by the one called there, and its
 * name must match a participant's key.
 */
import { ink, straight, white } from './looks'
import type { Scene } from './scene'
import { call, sequence } from './sequence'

export default {
  title: '验证码登录时序图',
  desc: '获取短信验证码，再用它换取登录凭证',
  kind: 'SEQUENCE_DIAGRAM',
  size: [980, 630],
  look: { ...white, color: ink },
  lineLook: straight,
  ...sequence(
    {
      会员: 'SEQUENCE_ACTOR',
      登录页: 'BOUNDARY_OBJECT',
      登录服务: 'CONTROL_OBJECT',
      短信平台: 'SEQUENCE_OBJECT',
      会话: 'ENTITY_OBJECT',
    },
    [110, 190],
    [
      call(
        '登录页',
        '填写手机号',
        '倒计时 60 秒',
        call('登录服务', '获取验证码', '已发送', call('短信平台', '发送短信', '回执')),
      ),
      call(
        '登录页',
        '填写验证码',
        '进入首页',
        call('登录服务', '登录', '登录凭证', call('会话', '新建会话', '会话编号')),
      ),
    ],
  ),
} satisfies Scene
