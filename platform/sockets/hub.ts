import { isRecord } from '../../src/core/records/read-values'
import { Refusal } from '../refusal'
import type { World } from '../world'
import type { PlatformSocket } from './socket-gate'

export interface Frame {
  type: string
  [field: string]: unknown
}

export interface Connection {
  /** Empty for somebody who hasn't signed in. */
  userId: string
  isStaff: boolean
  socket: PlatformSocket
  send(frame: object): boolean
}

type FrameHandler = (connection: Connection, frame: Frame) => void

function readFrame(text: string): Frame | null {
  try {
    const frame: unknown = JSON.parse(text)
    return isRecord(frame) && typeof frame.type === 'string' ? { ...frame, type: frame.type } : null
  } catch {
    return null
  }
}

function guestAt(socket: PlatformSocket): Connection {
  return { userId: '', isStaff: false, socket, send: (frame) => socket.sendFrame(frame) }
}

/** The connections behind "/ws": the first frame says who is there, the others go to the family that knows them. */
export class Hub {
  private readonly sockets = new Set<PlatformSocket>()
  private readonly connections = new Set<Connection>()
  private readonly handlers = new Map<string, FrameHandler[]>()
  /** Frames that are answered without signing in. */
  private readonly openTypes = new Set<string>()
  private readonly presenceListeners: ((userId: string, isHere: boolean) => void)[] = []

  constructor(private readonly world: World) {}

  readonly accept = (socket: PlatformSocket): void => {
    let connection: Connection | null = null
    this.sockets.add(socket)
    socket.on('message', (data) => {
      const frame = readFrame(data.toString())
      if (frame === null) return
      if (frame.type === 'auth' || frame.type === 'admin_auth') {
        const before = connection
        connection = this.authenticate(socket, frame)
        // Last: who says once more that they are there hasn't been gone.
        if (before !== null) this.forget(before)
      } else if (connection !== null || this.openTypes.has(frame.type)) {
        this.handle(connection ?? guestAt(socket), frame)
      } else {
        socket.sendFrame({ type: 'error', code: 'unauthorized', message: 'Please sign in.' })
      }
    })
    socket.on('close', () => {
      this.sockets.delete(socket)
      if (connection !== null) this.forget(connection)
    })
  }

  /** Tells when a player's first connection signs in and when the last one is gone. */
  onPresence(listener: (userId: string, isHere: boolean) => void): void {
    this.presenceListeners.push(listener)
  }

  isHere(userId: string): boolean {
    return [...this.connections].some((connection) => !connection.isStaff && connection.userId === userId)
  }

  isStaffHere(): boolean {
    return [...this.connections].some(({ isStaff }) => isStaff)
  }

  on(type: string, handler: FrameHandler, { guests = false } = {}): void {
    this.handlers.set(type, [...(this.handlers.get(type) ?? []), handler])
    if (guests) this.openTypes.add(type)
  }

  /** Answers how many connections of the user it reached. */
  send(userId: string, frame: object): number {
    return this.deliver(frame, (connection) => !connection.isStaff && connection.userId === userId)
  }

  broadcast(frame: object): number {
    return this.deliver(frame, (connection) => !connection.isStaff)
  }

  sendToStaff(frame: object): number {
    return this.deliver(frame, (connection) => connection.isStaff)
  }

  /** Reaches also those who never said who they are. */
  sendToEveryone(frame: object): void {
    for (const socket of this.sockets) socket.sendFrame(frame)
  }

  private forget(connection: Connection): void {
    this.connections.delete(connection)
    this.tellPresence(connection, false)
  }

  private tellPresence({ userId, isStaff }: Connection, isHere: boolean): void {
    if (isStaff || this.isHere(userId)) return
    for (const listener of this.presenceListeners) listener(userId, isHere)
  }

  private handle(connection: Connection, frame: Frame): void {
    try {
      for (const handle of this.handlers.get(frame.type) ?? []) handle(connection, frame)
    } catch (error) {
      if (!(error instanceof Refusal)) console.error(error)
      const message = error instanceof Refusal ? error.message : 'Something went wrong on the platform.'
      connection.send({ type: 'error', message })
    }
  }

  private deliver(frame: object, isMeant: (connection: Connection) => boolean): number {
    return [...this.connections].filter(isMeant).filter((connection) => connection.send(frame)).length
  }

  private authenticate(socket: PlatformSocket, frame: Frame): Connection | null {
    const isStaff = frame.type === 'admin_auth'
    const sessions = isStaff ? this.world.staffSessions : this.world.sessions
    const session = typeof frame.token === 'string' ? sessions.read(frame.token) : null
    if (session === null) {
      socket.userId = null
      socket.sendFrame({ type: `${frame.type}_error`, error: 'Please sign in again.' })
      return null
    }
    socket.userId = session.userId
    const connection = { userId: session.userId, isStaff, socket, send: (next: object) => socket.sendFrame(next) }
    this.tellPresence(connection, true)
    this.connections.add(connection)
    socket.sendFrame({ type: `${frame.type}_success`, userId: session.userId })
    return connection
  }
}
