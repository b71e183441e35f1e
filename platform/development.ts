import type { ViteDevServer } from 'vite'
import { assemblePlatform } from './assemble'
import { isClientAddress } from './client-files'
import { introduction } from './introduction'

/** Answers with what has to run after the development server's own handlers. */
export function mountPlatform(server: ViteDevServer): () => void {
  const { app, accounts, sockets } = assemblePlatform({ seed: Date.now() })
  server.middlewares.use(app)
  server.httpServer?.on('upgrade', (request, stream, head) => sockets.upgrade(request, stream, head))
  server.httpServer?.once('listening', () => server.config.logger.info(introduction(accounts)))

  return () => {
    // Vite would answer a missing file with the entry page.
    server.middlewares.use((request, response, next) => {
      const path = (request.originalUrl ?? '/').split('?')[0] ?? '/'
      if (isClientAddress(path) || path.endsWith('.html')) return next()
      response.statusCode = 404
      response.end()
    })
  }
}
