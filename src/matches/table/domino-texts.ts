import { normalizeServerError } from '@/core/api/normalize-server-error'
import { readNumber, recordOf } from '@/core/records/read-values'
import type { I18n } from '@/core/translation/i18n-provider'
import { dominoNews } from '@/games/domino/domino-news'
import type { DominoEndgameSummary, DominoScoreRow, DominoTimelineEntry } from '@/games/domino/domino-summaries'
import { type KnownRefusals, refusalText } from '@/games/domino/domino-view'
import type { DominoActivityEntry } from '@/matches/room/domino-activity'
import { isDrawReason } from '@/matches/room/match-result'
import type { RoomRefusal } from '@/matches/room/player-room-state'
import type { PlayScene } from '@/matches/table/play-scene'

const refusals: KnownRefusals = [
  ['not your turn', 'domino.notYourTurn'],
  ['cannot pass', 'domino.cannotPass'],
  ['must draw', 'domino.mustDraw'],
  ['cannot draw', 'domino.cannotDraw'],
  ['boneyard is empty', 'domino.boneyardEmpty'],
  ['tile not in your hand', 'domino.tileNotInHand'],
  ['maximum draws reached', 'domino.maxDrawsReached'],
  ['cannot play this tile on this end', 'domino.invalidPlacement'],
  ['invalid placement', 'domino.invalidPlacement'],
  ['invalid game state', 'domino.invalidState'],
  ['corrupted game state', 'domino.invalidState'],
  ['invalid', 'domino.invalidMoveType'],
]

/** A refusal in words; for domino there are translated ones. */
export function roomRefusalText({ message, errorKey }: RoomRefusal, isDomino: boolean, { textOr, localized }: I18n): string {
  const text = normalizeServerError(message, localized('Unexpected error occurred', 'حدث خطأ غير متوقع'))
  return (isDomino && refusalText(text, errorKey ?? null, textOr, refusals)) || text
}

type Texts = Pick<I18n, 't'>

/** Undefined for somebody who has no seat. */
export function dominoNameOf({ seats, userId }: PlayScene, playerId: string, { t }: Texts): string | undefined {
  if (playerId === userId) return t('domino.you')
  const seat = seats.find(({ id }) => id === playerId)
  return seat && (seat.name || `${t('domino.player')} ${seat.seat}`)
}

function newsText(scene: PlayScene, { type, tile, playerId }: DominoActivityEntry, texts: Texts): string {
  const name = dominoNameOf(scene, playerId, texts) ?? texts.t('domino.player')
  const shown = tile ? `[${tile.left}|${tile.right}]` : ''
  return dominoNews(type, shown, playerId === scene.userId ? null : name, texts.t) ?? `${name} ${texts.t('domino.lastMove')}`
}

export function dominoTimeline(scene: PlayScene, texts: Texts): DominoTimelineEntry[] {
  return scene.room.activity.entries.map((entry) => ({
    id: entry.id,
    text: newsText(scene, entry, texts),
    moveNumber: entry.moveNumber,
  }))
}

export const dominoScores = (scene: PlayScene, texts: Texts) =>
  scoreRows(scene.room.end?.scores ?? scene.room.view?.scores, scene, texts)

/** The highest score first. */
export function scoreRows(scores: unknown, scene: PlayScene, texts: Texts): DominoScoreRow[] {
  const known = Object.entries(recordOf(scores)).flatMap(([id, value]) => {
    const score = readNumber(value)
    return score === undefined ? [] : [{ id, score }]
  })
  const rows = known.map(({ id, score }, index) => {
    const label = dominoNameOf(scene, id, texts) ?? `${texts.t('domino.player')} ${index + 1}`
    return { id, label, score }
  })
  return rows.toSorted((one, other) => other.score - one.score)
}

export function dominoEnding(scene: PlayScene, texts: Texts): DominoEndgameSummary {
  const { session, room } = scene
  const { end } = room
  const reason = end?.reason ?? session?.winReason ?? null
  const winnerId = end?.winnerId ?? session?.winnerId ?? null
  return {
    isFinished: session?.status === 'finished' || end !== null,
    isDraw: end?.isDraw === true || isDrawReason(reason),
    reason: reason ?? undefined,
    winnerLabel: winnerId === null ? undefined : (dominoNameOf(scene, winnerId, texts) ?? texts.t('domino.player')),
    lowestPips: end?.lowestPips,
    winningTeamPips: end?.winningTeamPips,
  }
}
