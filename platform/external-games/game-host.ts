import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import express from 'express'
import type { World } from '../world'
import { worldPart } from '../world-part'

const folder = fileURLToPath(new URL('./hosted', import.meta.url))

/**
 * Games beside the client: their addresses can be opened by themselves too, so the browser is told to keep them from
 * the storage of their host.
 */
export const gamesBesideClient = express.static(folder, {
  setHeaders: (response) => response.set('Content-Security-Policy', 'sandbox allow-scripts'),
})

/** The same games from a host of their own. */
async function startGameHost(platform: string): Promise<string> {
  const app = express().disable('x-powered-by')
  app.get('/games/jebo-sdk.js', (_request, response) => response.redirect(`${platform}/games/jebo-sdk.js`))
  app.use(express.static(folder))
  const server = createServer(app).listen(0, '127.0.0.1')
  await once(server, 'listening')
  server.unref()
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

const hostOf = worldPart((): { address?: Promise<string> } => ({}))

/** Starts when the first of its games is opened. */
export function gameHost(world: World, platform: string): Promise<string> {
  return (hostOf(world).address ??= startGameHost(platform))
}
