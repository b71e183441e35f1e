import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { localPlatform } from './platform/vite-plugin.ts'
import { earlyFiles } from './tools/build/early-files.ts'
import { sharedFiles } from './tools/build/shared-files.ts'
import { staticSite } from './tools/build/static-site.ts'
import { usedTextsOnly } from './tools/build/used-texts.ts'

// Pages that stand beside the client at "/games/…", each with bundles of its own.
const miniGames = readdirSync(new URL('./games', import.meta.url)).map((page) => `games/${page}`)

export default defineConfig({
  plugins: [usedTextsOnly(), react({ compiler: true }), tailwindcss(), localPlatform(), staticSite(), earlyFiles()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    target: 'es2022',
    // The policy on pages takes fonts from the site alone, not from inside a style sheet.
    assetsInlineLimit: (file) => (file.endsWith('.woff2') ? false : undefined),
    chunkSizeWarningLimit: 600,
    // Shared by all pages, the polyfill would cost the entry page a file; without it older browsers use plain preloading.
    modulePreload: { polyfill: false },
    rolldownOptions: { input: ['index.html', ...miniGames], output: { codeSplitting: { groups: sharedFiles } } },
  },
  test: {
    include: ['src/**/*.test.ts', 'src/**/*.test.tsx', 'platform/**/*.test.ts'],
    environment: 'node',
  },
})
