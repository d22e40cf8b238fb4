import address from 'typescript-script/lib/typescriptServices.js?url&no-inline'
import { t } from '@/plugins/locales'

/** The part of the TypeScript compiler that the page uses. */
export interface Transpiler {
  version: string
  transpileModule(
    source: string,
    options: { compilerOptions: { target: string; module?: string } },
  ): { outputText: string }
}

declare global {
  var ts: Transpiler | undefined
}

export const toJavaScript = (transpiler: Transpiler, source: string) =>
  transpiler.transpileModule(source, { compilerOptions: { target: 'esnext' } }).outputText

/** The same as a script that runs by itself: what it exports goes nowhere. */
export function toScript(transpiler: Transpiler, source: string): string {
  const compilerOptions = { target: 'esnext', module: 'commonjs' }
  const script = transpiler.transpileModule(source, { compilerOptions }).outputText
  return /\bexports\b/.test(script) ? `const exports = {}; ${script}` : script
}

/** Loads the compiler, some 10 MB of script. */
export async function installTSCompiler(): Promise<Transpiler> {
  await insertScript(address)
  console.log(`ts@${globalThis.ts!.version} installed in your console.`)
  return globalThis.ts!
}

const insertScript = (src: string) =>
  new Promise<boolean>((resolve, reject) => {
    const script = document.createElement('script')
    script.src = src
    script.onload = () => {
      console.log(src + t(' 安装成功。'))
      resolve(true)
    }
    script.onerror = () => {
      console.log(src + t(' 安装失败。'))
      reject(new Error(src))
    }
    document.head.append(script)
  })
