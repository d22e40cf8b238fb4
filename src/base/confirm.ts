import { type Phrase, t } from '@/plugins/locales'

/** A phrase, or what is put together from several as it is to be shown. */
type Wording = Phrase | (() => string)
const shown = (text: Wording) => (typeof text === 'string' ? t(text) : text())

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

  /** Asks a yes-or-no question; completes with the answer. */
  static operationConfirm(
    content: Wording,
    onOk?: () => void,
    onCancel?: () => void,
    okText: Wording = '是',
    cancelText: Wording = '否',
    warning = false,
  ): Promise<boolean> {
    return new Promise((answer) => {
      ConfirmHelper.$confirm({
        title: t('提示'),
        content: shown(content),
        okText: shown(okText),
        cancelText: shown(cancelText),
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

  /** Asks before something goes for good; "no" has the focus. */
  static mayLose(content: Wording): Promise<boolean> {
    return ConfirmHelper.operationConfirm(content, undefined, undefined, '是', '否', true)
  }

  /** Asks which of two ways to go, in texts as they are shown; completes without one when the user cancels. */
  static choose(
    content: string,
    okText: string,
    otherText?: string,
    warning = false,
  ): Promise<'ok' | 'other' | undefined> {
    return new Promise((answer) => {
      ConfirmHelper.$confirm({
        title: t('提示'),
        content,
        okText,
        otherText,
        warning,
        cancelText: t('取消'),
        onOk: () => answer('ok'),
        onOther: () => answer('other'),
        onCancel: () => answer(undefined),
      })
    })
  }
}
