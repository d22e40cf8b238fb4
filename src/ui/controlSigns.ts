// Texts from elsewhere bring signs that nobody sees: slides and letters break their lines with some of their own.

export const withoutControlSigns = (text: string) =>
  text
    .replace(/\r\n?|[\v\f\x85\u2028\u2029]/g, '\n')
    // eslint-disable-next-line no-control-regex
    .replace(/[\0-\x08\x0e-\x1f\x7f-\x9f]/g, '')

/** Keeps control signs out of what is pasted or dropped into a text field. */
export function keepControlSignsOut() {
  addEventListener('beforeinput', (event) => {
    const { target, data } = event
    if (!data || !(target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement)) return
    const text = withoutControlSigns(data)
    if (text === data) return
    event.preventDefault()
    // The field's own undo takes it back.
    document.execCommand('insertText', false, text)
  })
}
