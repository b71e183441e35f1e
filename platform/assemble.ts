import compression from 'compression'
import express, { type NextFunction, type Request, type Response } from 'express'
import { clientFiles } from './client-files'
import { createContext } from './context'
import { seedAccounts } from './accounts'
import { families } from './families'
import { Faults } from './faults'
import { Refusal } from './refusal'
import { RequestLog } from './requests'
import { socketEndpoints } from './sockets/endpoints'
import { Hub } from './sockets/hub'
import { SocketGate } from './sockets/socket-gate'
import { World } from './world'

const LARGEST_BODY = '40mb'
/** A game of 50 MB grows by a third on its way. */
const LARGEST_PACKAGE = '70mb'

function isHttpError(error: unknown): error is Error & { status: number } {
  return error instanceof Error && 'status' in error && typeof error.status === 'number'
}

function answerFailure(error: unknown, _request: Request, response: Response, next: NextFunction): void {
  if (response.headersSent) return next(error)
  if (error instanceof Refusal) {
    response.status(error.status).json({ error: error.message, message: error.message, errorCode: error.errorCode })
  } else if (isHttpError(error) && error.status < 500) {
    response.status(error.status).json({ error: error.message })
  } else {
    console.error(error)
    response.status(500).json({ error: 'Something went wrong on the platform.' })
  }
}

export interface AssemblyOptions {
  /** The folder of the built client. */
  client?: string
  /** Of everything that is left to chance; always the same one when absent. */
  seed?: number
  /** Answers go out packed, as from a real server; tests and measurements don't wait for it. */
  compresses?: boolean
}

/** The whole platform but for the server that carries it: its own one, or that of the development build. */
export function assemblePlatform({ client, seed, compresses = false }: AssemblyOptions) {
  const world = new World(seed)
  const accounts = seedAccounts(world)
  const hub = new Hub(world)
  const context = createContext(world, hub)
  const sockets = new SocketGate(socketEndpoints(context))
  const requests = new RequestLog()
  const faults = new Faults()

  const app = express().disable('x-powered-by').disable('etag')
  if (compresses) app.use(compression())
  app.use((_request, response, next) => {
    response.set('Date', new Date(world.clock.now()).toUTCString())
    next()
  })
  app.use('/api/admin/external-games', express.json({ limit: LARGEST_PACKAGE }))
  app.use(express.json({ limit: LARGEST_BODY }), requests.record, faults.apply)
  app.use('/api', (_request, response, next) => {
    response.set('Cache-Control', 'no-store')
    next()
  })
  const router = express.Router()
  for (const addRoutes of families) addRoutes(router, context)
  app.use(router)
  app.use('/api', () => {
    throw new Refusal(404, 'There is nothing at this address.')
  })
  if (client !== undefined) app.use(clientFiles(client))
  app.use(answerFailure)

  return { app, world, accounts, hub, sockets, requests, faults }
}
