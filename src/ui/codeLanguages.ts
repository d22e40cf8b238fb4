/*
 * Maps language names to functions that import a CodeMirror package on demand and resolve to its
 * language support.
 */
import type { LanguageSupport } from '@codemirror/language'

/** The languages that the code editor knows, each loaded at its first use. */
export const codeLanguages = {
  typescript: async () => (await import('@codemirror/lang-javascript')).javascript({ typescript: true }),
  java: async () => (await import('@codemirror/lang-java')).java(),
  cpp: async () => (await import('@codemirror/lang-cpp')).cpp(),
  python: async () => (await import('@codemirror/lang-python')).python(),
  async sql() {
    const { MySQL, sql } = await import('@codemirror/lang-sql')
    return sql({ dialect: MySQL })
  },
} satisfies Record<string, () => Promise<LanguageSupport>>

/**
 * `satisfies` checks the entries but keeps their literal keys, so a language added above joins
 * this union by itself.
 */
export type CodeEditorLanguage = keyof typeof codeLanguages
