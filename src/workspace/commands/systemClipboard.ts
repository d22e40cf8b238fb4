// The system's clipboard beside that of the drawings: what was copied last is meant.
import { t } from '@/plugins/locales'
import { copyText } from '@/base/copyText'
import { toast } from '@/base/toast'

/** Whether a text in it may be older than what was copied from a drawing. */
let mayBeOld = false

/** Nothing of a drawing goes there, but a text that was there before is no longer meant. */
export async function dropOldText() {
  mayBeOld = true
  await navigator.clipboard?.writeText('').then(
    () => (mayBeOld = false),
    () => {},
  )
}

/** What is nothing by itself goes there as its text. */
export async function copyAsText(text: string) {
  if (!(await copyText(text))) return
  mayBeOld = false
  toast.info(t('复制成功!'))
}

/** Whether a text was copied after all that was copied from drawings. */
export const bringsNewText = ({ clipboardData }: ClipboardEvent) =>
  !mayBeOld && !!clipboardData?.getData('text/plain')
