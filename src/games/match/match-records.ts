/** One game's view of the session, as the server sends it to this user; each game checks its own fields. */
export type GameView = Readonly<Record<string, unknown>>

export type ConnectionStatus = 'disconnected' | 'connecting' | 'reconnecting' | 'connected' | 'syncing' | 'error'

export interface MatchPerson {
  id: string
  username: string
}

export interface MatchChatMessage {
  id?: string
  userId: string
  username: string
  message?: string
  /** Some messages carry their text here instead. */
  content?: string
  /** Milliseconds since the epoch. */
  timestamp: number
}

export interface GameResult {
  /** Null means that nobody won. */
  winner: string | null
  reason: string
  isDraw: boolean
  scores?: Record<string, unknown>
  lowestPips?: number
  winningTeamPips?: number
}

export interface GiftItem {
  id: string
  name: string
  nameAr?: string
  icon: string
  price: number | string
}

export interface GiftEvent {
  senderId: string
  senderUsername: string
  recipientId: string
  giftItem: GiftItem
  quantity: number
  message?: string
}

/** What a match screen reads of its session. */
export interface MatchState {
  connectionStatus: ConnectionStatus
  gameType: string | null
  gameState: GameView | null
  playerColor: string | null
  opponent: MatchPerson | null
  chatMessages: readonly MatchChatMessage[]
  spectatorCount: number
  isSpectator: boolean
  canPlayActions: boolean
  drawOffered: boolean
  drawOfferReceived: boolean
  /** How many of the user's offers the opponent has declined. */
  drawsDeclined: number
  gameResult: GameResult | null
  error: string | null
  moveError: string | null
  moveErrorKey: string | null
  turnNumber: number
  isMovePending: boolean
  lastGift: GiftEvent | null
}

/** What a match screen can do; each answers whether its frame went out. */
export interface MatchActions {
  makeMove: (move: object) => boolean
  sendChat: (message: string) => boolean
  resign: () => boolean
  offerDraw: () => boolean
  respondDraw: (accept: boolean) => boolean
  sendGift: (recipientId: string, giftItemId: string, quantity?: number, message?: string) => boolean
  requestStateSync: () => void
  forceReconnect: () => void
  clearLastGift: () => void
  clearMoveError: () => void
}

export type MatchClient = MatchState & MatchActions
