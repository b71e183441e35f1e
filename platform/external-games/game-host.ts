import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname } from 'node:path'
import { fileURLToPath } from 'node:url'
import express from 'express'
import { type ExternalGame, externalGamesOf } from '../catalogue/external-games'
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

/** A pasted page is one file; a package has many. */
function uploadedFile({ integrationType, htmlContent, files }: ExternalGame, path: string): Buffer | undefined {
  if (integrationType === 'html_embed') return path === '' ? Buffer.from(htmlContent) : undefined
  const file = files.get(path)
  return file && Buffer.from(file)
}

/** The same games from a host of their own, and those that staff have uploaded: nothing of theirs runs beside the client. */
async function startGameHost(world: World, client: string): Promise<number> {
  const app = express().disable('x-powered-by')
  app.get('/games/jebo-sdk.js', (_request, response) => response.redirect(`${client}/games/jebo-sdk.js`))
  app.use('/uploaded', (request, response) => {
    const [, id, ...path] = decodeURIComponent(request.path).split('/')
    const game = externalGamesOf(world).find((one) => one.id === id)
    const content = game && uploadedFile(game, path.join('/'))
    if (content === undefined) response.sendStatus(404)
    else response.type(extname(path.at(-1) || 'index.html')).send(content)
  })
  app.use(express.static(folder))
  const server = createServer(app).listen(0, '127.0.0.1')
  await once(server, 'listening')
  server.unref()
  return (server.address() as AddressInfo).port
}

const hostOf = worldPart((): { port?: Promise<number> } => ({}))

/**
 * Starts when the first of its games is opened. To a browser, another port is still the same site: it would send the
 * player's cookie along with whatever a game asks of the platform.
 */
export async function gameHost(world: World, client: string): Promise<string> {
  const port = await (hostOf(world).port ??= startGameHost(world, client))
  return `http://${new URL(client).hostname === 'localhost' ? '127.0.0.1' : 'localhost'}:${port}`
}
