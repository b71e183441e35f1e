import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Accounts } from './accounts'
import { type AssemblyOptions, assemblePlatform } from './assemble'
import { ChallengeControls } from './challenges/challenge-controls'
import type { Fault } from './faults'
import { type Ledger, ledgerOf } from './ledger'
import { type NotificationDraft, notify, type UserNotification } from './notifications/notifications'
import type { RequestLog } from './requests'
import { MatchControls } from './sockets/match-controls'
import type { SocketFaults } from './sockets/socket-gate'
import type { World } from './world'

const LOCAL_ONLY = '127.0.0.1'

export interface Platform {
  url: string
  world: World
  ledger: Ledger
  accounts: Accounts
  requests: RequestLog
  sockets: SocketFaults
  matches: MatchControls
  challenges: ChallengeControls
  /** Answers go wrong at that path until the returned function is called. */
  fail(path: string, fault: Fault): () => void
  /** Sends a frame to every "/ws" connection of the user, named by id or username, and answers how many there were. */
  push(user: string, frame: object): number
  /** Sends a frame to every open console, and answers how many there were. */
  pushStaff(frame: object): number
  /** Keeps a notification for the user and sends it to every open page of that user. */
  notify(user: string, draft: NotificationDraft): UserNotification
  close(): Promise<void>
}

interface PlatformOptions extends AssemblyOptions {
  /** Any free one when absent. */
  port?: number
}

export async function startPlatform({ port = 0, ...options }: PlatformOptions = {}): Promise<Platform> {
  const { app, world, accounts, hub, sockets, requests, faults } = assemblePlatform(options)
  const server = createServer(app)
  server.on('upgrade', (request, stream, head) => {
    if (!sockets.upgrade(request, stream, head)) stream.destroy()
  })
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, LOCAL_ONLY, resolve)
  })
  const { port: taken } = server.address() as AddressInfo

  return {
    url: `http://localhost:${taken}`,
    world,
    ledger: ledgerOf(world),
    accounts,
    requests,
    sockets,
    matches: new MatchControls(world),
    challenges: new ChallengeControls(world),
    fail: faults.add,
    push: (user, frame) => hub.send(world.idOf(user), frame),
    pushStaff: (frame) => hub.sendToStaff(frame),
    notify: (user, draft) => notify({ world, hub }, world.idOf(user), draft),
    close: () =>
      new Promise((resolve) => {
        world.clock.stop()
        server.close(() => resolve())
        sockets.dropAll()
        server.closeAllConnections()
      }),
  }
}
