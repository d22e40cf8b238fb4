import { loadedOnce, patiently } from '@/base/late'

export type RenderFormula = (host: HTMLElement, expression: string, ruleThickness: number) => void

/** Loads the formula renderer once a page. */
export const loadFormulas = loadedOnce(() => patiently(load))

async function load(): Promise<RenderFormula> {
  const [{ default: katex }] = await Promise.all([import('katex'), import('katex/dist/katex.min.css')]).catch(
    (error) => {
      console.error(error)
      console.warn('浏览器不支持Latex画图组件，加载失败，请使用新版Chrome或者Firefox浏览器！')
      throw error
    },
  )
  // Formulas come from files: no links, pictures or markup, and a limit on what macros unfold to.
  return (host, expression, minRuleThickness) =>
    katex.render(expression, host, {
      displayMode: true,
      throwOnError: false,
      trust: false,
      strict: false,
      maxExpand: 500,
      maxSize: 50,
      minRuleThickness,
    })
}
