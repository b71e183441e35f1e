import { relative, resolve } from 'node:path'
import express, { type Request, type Response, type Router } from 'express'

const POLICY = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' https: data: blob:",
  "media-src 'self' https: blob:",
  "connect-src 'self' ws: wss:",
  "font-src 'self'",
  // Hosted games come from anywhere, in development from this machine.
  "frame-src 'self' https: http://localhost:* http://127.0.0.1:*",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'self'",
].join('; ')

/**
 * For pages only: on "/sw.js" the policy would keep the worker from fetching pictures of other hosts. The client never
 * runs in a frame, or a hosted game could lead its own there and have the player's or staff's presses; games may.
 */
const pageHeaders = (file: string) => ({
  'Content-Security-Policy': `${POLICY}; frame-ancestors ${file.startsWith('games/') ? "'self'" : "'none'"}`,
  'Referrer-Policy': 'strict-origin-when-cross-origin',
  'X-Content-Type-Options': 'nosniff',
})

const asTheyStand = { index: false, redirect: false, dotfiles: 'allow', cacheControl: false } as const
const FILE_FOLDERS = ['/api', '/icons', '/assets', '/uploads']

/** An address that a page of the client answers, as opposed to a file or an endpoint. */
export function isClientAddress(path: string): boolean {
  const isFile = /\.\w+$/.test(path)
  return !isFile && !FILE_FOLDERS.some((folder) => path === folder || path.startsWith(`${folder}/`))
}

/** The built client: its files as they stand, and the entry page for every address of its own. */
export function clientFiles(folder: string): Router {
  const router = express.Router()
  const sendPage = (response: Response, file: string) =>
    response.set({ 'Cache-Control': 'no-cache', ...pageHeaders(file) }).sendFile(resolve(folder, file))
  const assets = { immutable: true, maxAge: '1y', fallthrough: false, index: false } as const
  router.use('/assets', express.static(resolve(folder, 'assets'), assets))
  const setHeaders = (response: Response, path: string) =>
    response.set({ 'Cache-Control': 'no-cache', ...(path.endsWith('.html') && pageHeaders(relative(folder, path))) })
  router.use(express.static(folder, { ...asTheyStand, setHeaders }))
  // These two stand beside the client and are known without their file names.
  router.get('/downloads', (_request, response) => sendPage(response, 'downloads/index.html'))
  router.get('/guides', (_request, response) => sendPage(response, 'guides/index.html'))
  router.get('/{*address}', (request: Request, response: Response, next) => {
    if (!isClientAddress(request.path)) return next()
    sendPage(response, 'index.html')
  })
  return router
}
