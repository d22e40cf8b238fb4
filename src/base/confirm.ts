import { t } from '@/plugins/locales'

export interface ConfirmOptions {
  title: string
  content: string
  okText: string
  cancelText: string
  /** What is asked for can't be taken back. */
  warning?: boolean
  onOk: () => void
  onCancel: () => void
  /** A second way on. */
  otherText?: string
  onOther?: () => void
}

export class ConfirmHelper {
  /** Opens the page's one confirm dialog; the root component sets it. */
  static $confirm: (options: ConfirmOptions) => void = ({ onCancel }) => onCancel()

  /** Asks a yes-or-no question in Chinese source texts; completes with the answer. */
  static operationConfirm(
    content: string,
    onOk?: () => void,
    onCancel?: () => void,
    okText = '是',
    cancelText = '否',
    warning = false,
  ): Promise<boolean> {
    return new Promise((answer) => {
      ConfirmHelper.$confirm({
        title: t('提示'),
        content: t(content),
        okText: t(okText),
        cancelText: t(cancelText),
        warning,
        onOk: () => {
          onOk?.()
          answer(true)
        },
        onCancel: () => {
          onCancel?.()
          answer(false)
        },
      })
    })
  }

  /** Asks which of two ways to go, in texts as they are shown; completes without one when the user cancels. */
  static choose(content: string, okText: string, otherText?: string): Promise<'ok' | 'other' | undefined> {
    return new Promise((answer) => {
      ConfirmHelper.$confirm({
        title: t('提示'),
        content,
        okText,
        otherText,
        cancelText: t('取消'),
        onOk: () => answer('ok'),
        onOther: () => answer('other'),
        onCancel: () => answer(undefined),
      })
    })
  }
}
