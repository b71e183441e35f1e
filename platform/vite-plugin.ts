import { fileURLToPath } from 'node:url'
import { type Plugin, runnerImport } from 'vite'

type Development = typeof import('./development')

/** Mounts the platform into the development server, so that one address serves both. */
export function localPlatform(): Plugin {
  return {
    name: 'local-platform',
    apply: 'serve',
    async configureServer(server) {
      if (process.env.VITEST) return
      // Loaded here and not imported, or every build and test run would bundle the platform with Vite's settings.
      const path = fileURLToPath(new URL('./development.ts', import.meta.url))
      const { module } = await runnerImport<Development>(path)
      return module.mountPlatform(server)
    },
  }
}
