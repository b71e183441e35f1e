import type { Frame } from '@/core/realtime/create-realtime-socket'
import { isErrorFrame } from '@/core/realtime/error-frames'
import { recordOf } from '@/core/records/read-values'
import { readChatLine, readGiftEvent, readSession } from '@/matches/room/room-records'

/** What the player has sent and the server hasn't answered yet. */
export type Sent =
  /** `totalMoves` before it. Doubtful after a lost connection: the next position tells whether it arrived. */
  | { type: 'move' | 'resign'; totalMoves: number; isDoubtful?: true }
  | { type: 'gift' }
  /** A typed line that is lost returns to the chat's field. */
  | { type: 'line'; text: string; isTyped: boolean }

interface Answers {
  open: readonly Sent[]
  lost: readonly Sent[]
}

const isDeed = (sent: Sent) => sent.type === 'move' || sent.type === 'resign'
const DEED_ANSWERS = ['game_move', 'dice_rolled', 'turn_ended', 'game_ended']

/** The text of the chat's field: lines that didn't arrive, then what has been typed since. */
export const withLostLines = (lost: readonly Sent[]) => (typed: string) => {
  const lines = lost.flatMap((sent) => (sent.type === 'line' && sent.isTyped && sent.text !== typed ? [sent.text] : []))
  return [...lines, typed].filter(Boolean).join(' ')
}

/** After a lost room or connection: lines and gifts are lost, moves and resignations doubtful. */
export function giveUp(sent: readonly Sent[]): Answers {
  return {
    open: sent.filter(isDeed).map((deed) => ({ ...deed, isDoubtful: true })),
    lost: sent.filter((one) => !isDeed(one)),
  }
}

function withoutFirst(sent: readonly Sent[], type: Sent['type']): Answers {
  const index = sent.findIndex((one) => one.type === type)
  return { open: sent.filter((_, at) => at !== index), lost: [] }
}

function isLost(sent: Sent, session: ReturnType<typeof readSession>, userId: string): boolean {
  if (!('isDoubtful' in sent) || session?.status !== 'playing') return false
  return sent.type === 'resign' || (session.currentTurn === userId && (session.totalMoves ?? Infinity) <= sent.totalMoves)
}

/** Takes out what a frame answers, and tells what it shows to be lost. */
export function followAnswers(sent: readonly Sent[], frame: Frame, userId: string): Answers {
  const { type } = frame
  if (sent.length === 0) return { open: sent, lost: [] }
  if (isErrorFrame(type)) return { open: sent.slice(1), lost: sent.slice(0, 1).filter((one) => one.type === 'line') }
  if (type === 'chat_message' && readChatLine(frame.message, '')?.senderId === userId) return withoutFirst(sent, 'line')
  if (type === 'gift_received' && recordOf(readGiftEvent(frame.gift)).senderId === userId) return withoutFirst(sent, 'gift')
  if (DEED_ANSWERS.includes(type)) return { open: sent.filter((one) => !isDeed(one)), lost: [] }
  if (type !== 'game_state_sync') return { open: sent, lost: [] }
  const session = readSession(frame.session)
  return { open: sent.filter((one) => !isDeed(one)), lost: sent.filter((one) => isLost(one, session, userId)) }
}
