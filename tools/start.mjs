import { installPackages, run } from './install.mjs'

installPackages()
run('npx', ['vite', 'build', '--logLevel', 'warn'])
await import('tsx/esm/api').then(({ tsImport }) => tsImport('../platform/main.ts', import.meta.url))
