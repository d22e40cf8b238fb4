import { onBeforeUnmount, onMounted } from 'vue'
import { KeyCode } from '@/model'
import { FlowNode } from '@/nodes'
import { ConfirmHelper } from '@/base/confirm'
import { commands, currentPlace, isOffered, runCommand } from '.'
import { openText, pressBareKey, standsBy, takesText } from './bareKeys'
import type { Command } from './Command'
import { bringsNewText, dropOldText } from './systemClipboard'

const signs: Record<string, KeyCode> = {
  '←': KeyCode.MOVE_LEFT,
  '→': KeyCode.MOVE_RIGHT,
  '↑': KeyCode.MOVE_UP,
  '↓': KeyCode.MOVE_BOTTOM,
}

const combination = (code: number, ctrl: boolean, shift: boolean, alt: boolean) =>
  [code, ctrl, shift, alt].join()

function read(key: string) {
  const parts = key.split(' + ')
  const name = parts.pop()!
  const code = signs[name] ?? KeyCode[name as 'A'] ?? KeyCode[`NUM_${name}` as 'NUM_1']
  return combination(code, parts.includes('Ctl'), parts.includes('Shift'), parts.includes('Alt'))
}

// All modifiers count, so that an event has at most one command.
const byKey = new Map<string, Command>(
  Object.values<Command>(commands).flatMap((command) => {
    const { key, runByKey } = command
    return key ? [[read(key), runByKey ? { ...command, run: runByKey } : command]] : []
  }),
)

// Many a hand knows it by this.
byKey.set(read('Ctl + Shift + Z'), commands.redo)

function commandFor({ keyCode, ctrlKey, metaKey, shiftKey, altKey }: KeyboardEvent) {
  const code = keyCode === KeyCode.BACKSPACE ? KeyCode.DELETE : keyCode
  return byKey.get(combination(code, ctrlKey || metaKey, shiftKey, altKey))
}

const isEditing = ({ target }: Event) =>
  (target instanceof Element && target.matches(':read-write') && !standsBy(target)) ||
  currentPlace()?.canvas.viewData.enableEdit

/** What is being written on the drawing, if the event goes there. */
function writingAt({ target }: Event) {
  const writing = currentPlace()?.canvas.writing.value
  return writing?.field?.input === target ? writing : undefined
}

/**
 * Who has written into a node and copies without having marked anything means the node. The writing goes on. Answers
 * whether that was so.
 */
function copyWritten(event: Event): boolean {
  const { draft, field } = writingAt(event) ?? {}
  if (!(draft?.owner instanceof FlowNode) || draft.owner.data.isCompositeItem) return false
  const { selectionStart: from, selectionEnd: to } = field!.input as HTMLTextAreaElement
  if (from !== to) return false
  const { canvas } = currentPlace()!
  if (canvas.copySelected()) void dropOldText()
  canvas.selectNode(draft.owner.id)
  return true
}

const openList = '[role="listbox"], [role="combobox"][aria-expanded="true"]'

/**
 * Dialogs, questions (which stand in tooltips), open lists and menus, and the presentation have the keyboard for
 * themselves; so does a drag, which a command would take its nodes or its undo step from.
 */
const isElsewhere = ({ target }: KeyboardEvent) =>
  !!currentPlace()?.canvas.viewData.showFullPreview ||
  currentPlace()?.canvas.atRest === false ||
  !!(target as Element).closest?.(`[role="dialog"], [role="tooltip"], ${openList}`) ||
  !!document.querySelector('[role="menu"][data-state="open"]')

/** Text that is marked outside of the drawings is what the user means to copy. */
function marksText() {
  const marked = getSelection()
  return !!marked?.toString() && !marked.anchorNode?.parentElement?.closest('.flow-canvas')
}

function isLeftToPage(command: Command, event: KeyboardEvent) {
  if (isEditing(event)) return !command.whileEditing
  // Arrows go from choice to choice.
  if (command.repeats && (event.target as Element).matches?.('[type="radio"]')) return true
  if (command === commands.copySelected && marksText()) return true
  // The browser says whether there is a text to paste.
  if (command === commands.paste && !event.repeat && takesText()) return true
  const place = currentPlace()
  // Without a selection arrows scroll, and there is no message that nothing was copied.
  return (command.repeats || command === commands.copySelected) && !(place && isOffered(command, place))
}

async function run(command: Command) {
  if (!command.question || (await ConfirmHelper.operationConfirm(command.question))) runCommand(command)
}

/**
 * Runs commands by their keys while the workspace is shown. A command starts when its key goes down and runs when a
 * key goes up, be it a modifier: with Cmd held, other keys never report that they went up.
 */
export function useKeyboard() {
  let started: Command | undefined
  /** Found out before anybody answers the key: an open menu closes with it. */
  let elsewhere = false
  const lookWhere = (event: KeyboardEvent) => (elsewhere = isElsewhere(event))

  function finish() {
    const command = started
    started = undefined
    if (command) void run(command)
  }

  function keyDown(event: KeyboardEvent) {
    if (!event.repeat) finish()
    if (event.defaultPrevented) return
    const command = commandFor(event)
    if (!command) {
      if (!elsewhere && !isEditing(event)) pressBareKey(event)
      return
    }
    if (elsewhere) {
      // The browser's own page saving would still be out of place.
      if (command.whileEditing) event.preventDefault()
      return
    }
    if (command === commands.copySelected && !event.repeat && copyWritten(event))
      return event.preventDefault()
    if (isLeftToPage(command, event)) return
    event.preventDefault()
    if (command.repeats) runCommand(command)
    else if (!event.repeat) started = command
  }

  /** A text that was copied last goes into the node in hand, where the browser writes it. */
  function paste(event: ClipboardEvent) {
    if (event.defaultPrevented || elsewhere) return
    if (isEditing(event)) {
      if (event.clipboardData?.getData('text/plain')) return
      // Beside a copied component there is no text: that would empty what is marked. On the drawing it is what is meant.
      event.preventDefault()
      const { canvas } = currentPlace() ?? {}
      if (!writingAt(event) || !canvas?.factory.manageData.canPaste) return
      canvas.endWriting()
    }
    if (bringsNewText(event) && openText()) return
    event.preventDefault()
    runCommand(commands.paste)
  }

  /** On Linux a click with the wheel pastes, too, which is out of place but in a field. */
  function wheelClick(event: MouseEvent) {
    if (event.button === 1 && !isEditing(event)) event.preventDefault()
  }

  const forget = () => (started = undefined)

  onMounted(() => {
    addEventListener('keydown', lookWhere, true)
    addEventListener('keydown', keyDown)
    addEventListener('keyup', finish)
    addEventListener('paste', paste)
    addEventListener('mouseup', wheelClick)
    addEventListener('blur', forget)
  })
  onBeforeUnmount(() => {
    removeEventListener('keydown', lookWhere, true)
    removeEventListener('keydown', keyDown)
    removeEventListener('keyup', finish)
    removeEventListener('paste', paste)
    removeEventListener('mouseup', wheelClick)
    removeEventListener('blur', forget)
  })
}
