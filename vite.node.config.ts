// Builds what runs in Node: the local service and the desktop host.
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vite'

const file = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  resolve: { alias: { '@': file('./src') } },
  publicDir: false,
  build: {
    ssr: true,
    target: 'node20',
    outDir: 'dist/node',
    rolldownOptions: {
      input: {
        service: file('./service/main.ts'),
        desktop: file('./host/browser/main.ts'),
        electron: file('./host/electron/main.ts'),
      },
    },
  },
})
