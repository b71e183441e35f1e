import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocket, WebSocketServer } from 'ws'

/** Sockets behave badly on demand, so that a test can see what the client makes of it. */
export interface SocketFaults {
  /** New connections are refused. */
  refuse: boolean
  /** Connections open, but nothing is ever sent. */
  silent: boolean
  /** Cuts the connections of that user, or all of them. */
  dropAll(userId?: string): void
}

export type SocketEndpoint = (socket: PlatformSocket, request: IncomingMessage) => void

export class PlatformSocket extends WebSocket {
  /** Set by the endpoint once it knows. */
  userId: string | null = null
  isSilent: () => boolean = () => false

  /** False when nothing could be sent. */
  sendFrame(frame: object): boolean {
    if (this.readyState !== WebSocket.OPEN || this.isSilent()) return false
    this.send(JSON.stringify(frame))
    return true
  }
}

export class SocketGate implements SocketFaults {
  refuse = false
  silent = false
  private readonly server = new WebSocketServer({ noServer: true, WebSocket: PlatformSocket })

  constructor(private readonly endpoints: Record<string, SocketEndpoint>) {}

  /** Takes the connection over; false when the address is none of the platform's. */
  upgrade(request: IncomingMessage, stream: Duplex, head: Buffer): boolean {
    const endpoint = this.endpoints[(request.url ?? '').split('?')[0] ?? '']
    if (endpoint === undefined) return false
    if (this.refuse) {
      stream.destroy()
      return true
    }
    this.server.handleUpgrade(request, stream, head, (socket) => {
      socket.isSilent = () => this.silent
      socket.on('error', () => socket.terminate())
      endpoint(socket, request)
    })
    return true
  }

  dropAll(userId?: string): void {
    for (const socket of this.server.clients) {
      if (userId === undefined || socket.userId === userId) socket.terminate()
    }
  }
}
