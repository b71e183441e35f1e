/*
 * Keeps what a spectator knows of a match as one immutable value and works out the next value from
 * each frame. `hear` is the way in for frames; `forgetOld` takes away bubbles and gifts whose time
 * is up, and `nextToGo` tells when that is due. The current time is handed in, so nothing here
 * reads a clock or starts a timer: the caller has to do both.
 */
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { readNumber } from '@/core/records/read-values'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { GameView } from '@/games/match/match-records'
import { validateGameView } from '@/games/match/validate-game-view'
import { type AbsenceNotice, followAbsence } from '@/matches/room/absence'
import { hearLine } from '@/matches/room/match-talk'
import { forgetOldGifts, noGifts, type ReceivedGifts, receiveGift } from '@/matches/room/received-gifts'
import {
  type ChallengeGameSession,
  emptySession,
  readGiftEvent,
  readMatchEnd,
  readSession,
} from '@/matches/room/room-records'
import { fade, type SpeechBubbles } from '@/matches/room/speech-bubbles'

/**
 * Older lines are dropped beyond this number: the 161st pushes out the first.
 */
const MOST_LINES = 160

/** What a spectator knows of a match. */
export interface WatchRoom {
  /**
   * Null until a whole match has been read. Moves, the end and the spectator count leave it null.
   */
  session: ChallengeGameSession | null
  view: GameView | null
  /** When the session's clocks were right; milliseconds. */
  clockedAt: number
  chat: readonly GameChatMessage[]
  bubbles: SpeechBubbles
  gifts: ReceivedGifts
  absence: AbsenceNotice | null
  linesHeard: number
}

export const startOfWatch: WatchRoom = {
  session: null,
  view: null,
  clockedAt: 0,
  chat: [],
  bubbles: {},
  gifts: noGifts,
  absence: null,
  linesHeard: 0,
}

/** Clears the chat at the end of the match. Later lines are shown again. */
function withSession(room: WatchRoom, session: ChallengeGameSession | null, now: number): WatchRoom {
  // True only for the step into 'finished'. A repeated sync of a finished match must not wipe
  // lines written after the end.
  const hasEnded = session?.status === 'finished' && room.session?.status !== 'finished'
  return { ...room, session, clockedAt: now, ...(hasEnded && { chat: [], bubbles: {} }) }
}

/** What a frame changes for a spectator. */
export function hear(room: WatchRoom, frame: Frame, now: number): WatchRoom {
  // Compared by identity: a frame that changes the notice ends here, and the switch below only
  // sees frames that left it as it was.
  const absence = followAbsence(room.absence, frame, now)
  if (absence !== room.absence) return { ...room, absence }
  const { session } = room
  switch (frame.type) {
    case 'game_state_sync': {
      const told = readSession(frame.session)
      // A readable sync replaces the session, with `emptySession` filling in what it doesn't tell.
      // An unreadable one keeps the old session, and an invalid view keeps the old view.
      return { ...withSession(room, told ? { ...emptySession, ...told } : session, now), view: validateGameView(frame.view) ?? room.view }
    }
    case 'game_move': {
      // A move may tell only some fields, so they are laid over the known session. They can't make
      // up a whole one, hence null stays null.
      const merged = session && { ...session, ...readSession(frame.session) }
      return { ...withSession(room, merged, now), view: validateGameView(frame.view) ?? room.view }
    }
    case 'game_ended': {
      const { winnerId, reason: winReason } = readMatchEnd(frame)
      return { ...withSession(room, session && { ...session, status: 'finished', winnerId, winReason }, now), absence: null }
    }
    case 'spectator_count':
      // Leaves `clockedAt` alone, since this frame says nothing about the clocks.
      return { ...room, session: session && { ...session, spectatorCount: readNumber(frame.count) ?? 0 } }
    case 'chat_message': {
      const talk = hearLine(room, frame.message, now)
      return talk ? { ...room, ...talk, chat: talk.chat.slice(-MOST_LINES) } : room
    }
    case 'gift_received': {
      const gift = readGiftEvent(frame.gift)
      // A negative amount is taken as 0, so that a gift can't lower the total.
      return gift ? { ...room, gifts: receiveGift(room.gifts, { ...gift, amount: Math.max(0, gift.amount) }, now) } : room
    }
    default:
      return room
  }
}

/** Takes away what has been shown long enough. */
export function forgetOld(room: WatchRoom, now: number): WatchRoom {
  return { ...room, bubbles: fade(room.bubbles, now), gifts: forgetOldGifts(room.gifts, now) }
}

/** When `forgetOld` has something to take away; null while nothing is shown for a time. */
export function nextToGo({ bubbles, gifts }: WatchRoom): number | null {
  const times = [...Object.values(bubbles), ...gifts.live].map(({ endsAt }) => endsAt)
  // Math.min of no numbers is Infinity, which would be no usable time.
  return times.length > 0 ? Math.min(...times) : null
}
