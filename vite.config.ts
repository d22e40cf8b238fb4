import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import kit from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { compressed } from './scripts/compressed.ts'
import { guideArticles } from './scripts/guides/plugin.ts'
import { iconSets } from './scripts/icons/plugin.ts'

const file = (path: string) => fileURLToPath(new URL(path, import.meta.url))

const controls = 'element-plus/es/components'
const controlStyles = readdirSync(file(`./node_modules/${controls}`))
  .map((name) => `${controls}/${name}/style/css`)
  .filter((path) => existsSync(file(`./node_modules/${path}.mjs`)))

// The test build also holds the development pages (dev.html).
export default defineConfig(({ mode }) => ({
  plugins: [
    vue(),
    kit({ dts: false, dirs: [], resolvers: [ElementPlusResolver({ importStyle: 'css' })] }),
    iconSets(),
    guideArticles(),
    compressed(),
  ],
  resolve: { alias: { '@': file('./src') } },
  // Found while pages are compiled, they would be prepared late, and the page would load twice.
  optimizeDeps: {
    entries: ['index.html', 'dev.html'],
    include: ['element-plus/es', ...controlStyles],
  },
  build: {
    outDir: mode === 'test' ? 'dist/page-test' : 'dist/page',
    target: 'es2022',
    // The largest chunk holds the dictionaries that split Chinese texts.
    chunkSizeWarningLimit: 4000,
    rolldownOptions: { input: mode === 'test' ? [file('index.html'), file('dev.html')] : file('index.html') },
  },
  server: {
    hmr: process.env.ZORVA_HMR !== '0',
    proxy: Object.fromEntries(
      ['/zorva/', '/config.js'].map((path) => [path, `http://localhost:${process.env.ZORVA_PORT ?? 5780}`]),
    ),
  },
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,host,service,scripts}/**/*.test.ts'],
          testTimeout: 30_000,
          server: { deps: { inline: [/element-plus.*style/] } },
        },
      },
      {
        extends: true,
        test: {
          name: 'page',
          include: ['tests/**/*.page.ts'],
          globalSetup: 'tests/support/server.ts',
          // Only what hangs: on a busy machine a test can take ten times as long.
          testTimeout: 300_000,
          hookTimeout: 300_000,
          expect: { poll: { timeout: 60_000 } },
          maxWorkers: 4,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
}))
