/*
 * Builds the look of the code editor from two parts: a theme for its surface, from gutters to
 * search panel and completion list, and a highlight style for the syntax. Both draw on the shared
 * colours below and are joined into one extension array.
 */
import { HighlightStyle, syntaxHighlighting } from '@codemirror/language'
import { EditorView } from '@codemirror/view'
import { tags } from '@lezer/highlight'

const quiet = '#9aa9ae'
const keyword = '#7cc4d4'
/**
 * Numbers and standard names take this colour too.
 */
const type = '#e6c384'

/**
 * The active line is clear by default and tinted only with focus, where the longer selector
 * outranks the plain one. The long selection selector is as specific as CodeMirror's own for a
 * focused editor; a shorter one would lose to it there. `dark` switches the library's base styles
 * to their dark variants.
 */
const surface = EditorView.theme(
  {
    '&': { height: '100%', color: '#e3e9eb', backgroundColor: 'var(--z-ink)' },
    '&.cm-focused': { outline: 'none' },
    '.cm-scroller': { font: '13px/20px var(--z-mono)' },
    '.cm-content': { padding: '0', caretColor: '#fff' },
    '.cm-line': { padding: '0 12px 0 14px' },
    '.cm-gutters': { color: quiet, backgroundColor: 'transparent', border: '0' },
    '.cm-cursor': { borderLeftColor: '#fff' },
    '.cm-activeLine, .cm-activeLineGutter': { color: 'inherit', backgroundColor: 'transparent' },
    '&.cm-focused .cm-activeLine, &.cm-focused .cm-activeLineGutter': { backgroundColor: '#ffffff0d' },
    '.cm-placeholder': { color: quiet },
    '&.cm-focused > .cm-scroller > .cm-selectionLayer .cm-selectionBackground, .cm-selectionBackground': {
      backgroundColor: '#2f5f6c',
    },
    '.cm-selectionMatch, .cm-searchMatch': { backgroundColor: '#5b686e' },
    '&.cm-focused .cm-matchingBracket, .cm-matchingBracket': { backgroundColor: '#3f5a62', outline: 'none' },
    '.cm-foldPlaceholder': { color: quiet, backgroundColor: 'transparent', borderColor: quiet },
    '.cm-panels, .cm-tooltip': { color: '#e3e9eb', backgroundColor: '#2b383d', font: 'var(--z-text-s)' },
    '.cm-panels-bottom': { borderTop: '1px solid #4a585e' },
    '.cm-button': { color: 'inherit', backgroundImage: 'none', backgroundColor: '#4a585e', border: '0' },
    '.cm-search [name=close]': { color: 'inherit' },
    '.cm-textfield': { color: 'inherit', backgroundColor: 'var(--z-ink)', borderColor: '#5b686e' },
    // Drawn as letters that few fonts have.
    '.cm-completionIcon': { display: 'none' },
    '.cm-tooltip-autocomplete ul li[aria-selected]': { color: '#fff', backgroundColor: '#2f5f6c' },
  },
  { dark: true },
)

/**
 * Tokens that match no rule here, such as plain variable names, keep the text colour of the
 * surface.
 */
const words = HighlightStyle.define([
  {
    tag: [tags.keyword, tags.modifier, tags.operatorKeyword, tags.self, tags.bool, tags.null],
    color: keyword,
  },
  { tag: [tags.typeName, tags.className, tags.standard(tags.name), tags.number], color: type },
  { tag: [tags.string, tags.special(tags.string), tags.regexp], color: '#a9cf9b' },
  { tag: [tags.comment, tags.meta], color: quiet },
])

/** Code on the one dark ground. */
export const codeTheme = [surface, syntaxHighlighting(words)]
