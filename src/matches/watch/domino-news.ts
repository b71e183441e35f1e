import { isRecord, textOf } from '@/core/records/read-values'
import type { I18n } from '@/core/translation/i18n-provider'
import { dominoNews } from '@/games/domino/domino-news'
import type { DominoEndgameSummary, DominoTimelineEntry } from '@/games/domino/domino-summaries'
import type { GameView } from '@/games/match/match-records'
import { validateGameView } from '@/games/match/validate-game-view'
import { toDominoBoardState } from '@/matches/domino/domino-adapters'
import { isDrawReason } from '@/matches/room/match-result'
import { dominoNameOf, scoreRows } from '@/matches/table/domino-texts'
import type { PlayScene } from '@/matches/table/play-scene'

type Texts = Pick<I18n, 't'>

function parsed(text: string): GameView | null {
  try {
    return validateGameView(JSON.parse(text))
  } catch {
    return null
  }
}

/** The table as the view shows it, else as the session's text does; undefined without either. */
export function watchedDominoBoard({ room, session }: PlayScene) {
  return toDominoBoardState(room.view ?? parsed(session?.gameState ?? ''))
}

/** The last thing that happened at the table. */
export function watchedTimeline(scene: PlayScene, texts: Texts): DominoTimelineEntry[] {
  const action = watchedDominoBoard(scene)?.lastAction
  if (!isRecord(action) || typeof action.type !== 'string' || typeof action.playerId !== 'string') return []
  const { type, playerId, tile } = action
  const name = dominoNameOf(scene, playerId, texts) ?? texts.t('domino.player')
  const shown = isRecord(tile) ? `${textOf(tile.left)}|${textOf(tile.right)}` : ''
  const news = dominoNews(type, shown, playerId === scene.userId ? null : name, texts.t)
  return [{ id: `${type}-${playerId}`, text: news ?? `${name} ${type}`, moveNumber: scene.session?.totalMoves }]
}

export const watchedScores = (scene: PlayScene, texts: Texts) => scoreRows(watchedDominoBoard(scene)?.scores, scene, texts)

export function watchedEnding(scene: PlayScene, texts: Texts): DominoEndgameSummary {
  const { winnerId = null, winReason = null, status } = scene.session ?? {}
  return {
    isFinished: status === 'finished',
    isDraw: winnerId === null || isDrawReason(winReason),
    reason: winReason ?? undefined,
    winnerLabel: winnerId === null ? undefined : (dominoNameOf(scene, winnerId, texts) ?? winnerId),
  }
}
