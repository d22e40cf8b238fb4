import { t } from '@/plugins/locales'
import { toast } from './toast'

/**
 * Says what was done where the drawing's own undo doesn't reach, and offers to take it back while the message stands.
 * `undo` answers whether it could: a full store may have room the next time, for which the offer then stays. `until`
 * says when it no longer can.
 */
export function offerUndo(
  done: string,
  undo: () => boolean | Promise<boolean>,
  kind: 'info' | 'success' = 'info',
  until?: AbortSignal,
  stays = false,
) {
  const run = async () => (await undo()) || offerUndo(done, undo, kind, until, true)
  toast[kind](done, { name: t('撤销'), run, until, stays })
}
