import { isRecord } from '@/core/records/read-values'

export type Frame = Record<string, unknown> & { type: string }

export interface RealtimeSocketOptions {
  /** A path on the page's own host: "/ws" or "/ws/game". */
  path: string
  /** Runs on every open, before anything else is sent: the first frames authenticate. */
  onOpen: (socket: RealtimeSocket) => void
  onFrame: (frame: Frame) => void
  /** For messages that can't be read at all; without it they are passed over, as those without a type always are. */
  onUnreadable?: () => void
  /** After an end that the client didn't ask for; answers the wait before the next try, or null to give up. */
  retryDelay: (failures: number, closeCode: number) => number | null
  /** What the server always answers: a connection that stays silent after it at the player's return is replaced. */
  question?: () => object | null
  onStatus?: (status: RealtimeStatus) => void
}

export type RealtimeStatus = 'connecting' | 'reconnecting' | 'open' | 'waiting' | 'closed' | 'failed'

export interface RealtimeSocket {
  /** Answers whether the frame went out; nothing is kept for later. */
  send: (frame: object) => boolean
  isOpen: () => boolean
  /** Connects anew with a fresh count of failures, unless a connection is open or opening. */
  connect: () => void
  /** Tries at once instead of waiting for the next try. What failed before still counts. */
  hurry: () => void
  /** Gives the current connection up as if the network had dropped it: the retry rule decides what follows. */
  drop: () => void
  /** Ends the connection for good, until `connect` is called. */
  close: (code?: number, reason?: string) => void
}

const CONNECTION_LOST = 1006
const LONGEST_SILENCE = 5000
const CATCHES_UP_WITHIN = 300
const ANSWERS_WITHIN = 6000
const OPENS_WITHIN = 10_000

const UNREADABLE = Symbol('unreadable')

function parseMessage(data: unknown): unknown {
  if (typeof data !== 'string') return UNREADABLE
  try {
    return JSON.parse(data)
  } catch {
    return UNREADABLE
  }
}

const isFrame = (message: unknown): message is Frame => isRecord(message) && typeof message.type === 'string'

/** One connection that is kept alive. A replaced connection says nothing any more, however late it ends. */
export function createRealtimeSocket(options: RealtimeSocketOptions): RealtimeSocket {
  let current: WebSocket | null = null
  let failures = 0
  let heardAt = 0
  let retry: ReturnType<typeof setTimeout> | undefined
  const tell = (status: RealtimeStatus) => options.onStatus?.(status)

  const open = () => {
    clearTimeout(retry)
    const scheme = location.protocol === 'https:' ? 'wss:' : 'ws:'
    const connection = new WebSocket(`${scheme}//${location.host}${options.path}`)
    current = connection
    tell(failures === 0 ? 'connecting' : 'reconnecting')
    connection.addEventListener('open', () => {
      if (connection !== current) return connection.close(1000, 'superseded')
      failures = 0
      heardAt = Date.now()
      tell('open')
      options.onOpen(socket)
    })
    connection.addEventListener('message', ({ data }) => {
      if (connection !== current) return
      heardAt = Date.now()
      const message = parseMessage(data)
      if (message === UNREADABLE) options.onUnreadable?.()
      else if (isFrame(message)) options.onFrame(message)
    })
    connection.addEventListener('close', ({ code }) => {
      if (connection === current) lose(code)
    })
    if (options.question) askOnReturn(connection, options.question)
    // Without a network browsers try for minutes, and don't notice that it is back.
    setTimeout(() => {
      if (connection === current && connection.readyState === WebSocket.CONNECTING) socket.drop()
    }, OPENS_WITHIN)
  }

  /** Browsers don't tell of a connection that dies while a phone is locked: it looks alive, and says nothing. */
  const askOnReturn = (connection: WebSocket, question: () => object | null) => {
    let leftAt = Infinity
    const ask = () => {
      const before = heardAt
      const frame = connection === current ? question() : null
      if (frame === null || !socket.send(frame)) return
      setTimeout(() => {
        // After a glance the player may be at the same match on another device: that one keeps it.
        if (connection !== current || heardAt !== before || document.hidden) return
        socket.drop()
        socket.hurry()
      }, ANSWERS_WITHIN)
    }
    const look = () => {
      if (document.hidden) leftAt = Date.now()
      // What has waited for a locked phone comes first, and says nothing of the connection.
      else if (Date.now() - Math.min(leftAt, heardAt) >= LONGEST_SILENCE) setTimeout(ask, CATCHES_UP_WITHIN)
    }
    document.addEventListener('visibilitychange', look)
    connection.addEventListener('close', () => document.removeEventListener('visibilitychange', look))
  }

  const lose = (closeCode: number) => {
    current = null
    const delay = options.retryDelay(failures, closeCode)
    if (delay === null) return tell('failed')
    failures += 1
    retry = setTimeout(open, delay)
    tell('waiting')
  }

  const socket: RealtimeSocket = {
    send(frame) {
      if (current?.readyState !== WebSocket.OPEN) return false
      current.send(JSON.stringify(frame))
      return true
    },
    isOpen: () => current?.readyState === WebSocket.OPEN,
    connect() {
      if (current !== null) return
      failures = 0
      open()
    },
    hurry() {
      if (current === null) open()
    },
    drop() {
      const dropped = current
      if (dropped === null) return
      lose(CONNECTION_LOST)
      dropped.close()
    },
    close(code, reason) {
      clearTimeout(retry)
      const closed = current
      current = null
      closed?.close(code, reason)
      tell('closed')
    },
  }
  return socket
}
