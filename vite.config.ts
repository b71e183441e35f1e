import { fileURLToPath } from 'node:url'
import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { localPlatform } from './platform/vite-plugin.ts'
import { staticSite } from './tools/static-site.ts'

export default defineConfig({
  plugins: [react({ compiler: true }), tailwindcss(), localPlatform(), staticSite()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: { target: 'es2022', chunkSizeWarningLimit: 600 },
  test: {
    include: ['src/**/*.test.ts', 'src/**/*.test.tsx', 'platform/**/*.test.ts'],
    environment: 'node',
  },
})
