import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoEndgameSummary, DominoScoreRow } from '@/games/domino/domino-summaries'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { StatTile } from '@/kit/page'
import { Spinner } from '@/kit/spinner'
import { toDominoBoardState } from '@/matches/domino/domino-adapters'
import { dominoEnding, dominoScores, dominoTimeline, roomRefusalText } from '@/matches/table/domino-texts'
import type { PlayScene } from '@/matches/table/play-scene'

const MOST_ROWS = 4
const MOST_ENTRIES = 6

/** For spectators of a domino match: its figures, scores and last moves. */
export function DominoSpectatorInsights({ scene }: { scene: PlayScene }) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const { challenge, session, room } = scene
  const timeline = dominoTimeline(scene, i18n)
  const ending = dominoEnding(scene, i18n)
  const hasEndCard = room.isResyncing || room.moveRefusal !== null || ending.isFinished
  return (
    <div className="flex flex-col gap-3" data-testid="domino-spectator-insights">
      <div className="grid grid-cols-3 gap-2 *:p-3">
        <StatTile label={localized('Viewers', 'المشاهدون')} value={session?.spectatorCount ?? 0} />
        <StatTile label={localized('Moves', 'الحركات')} value={session?.totalMoves ?? 0} />
        <StatTile label={t('domino.tiles')} value={toDominoBoardState(room.view)?.boardTiles.length ?? 0} />
      </div>
      <Card>
        <CardContent className="flex flex-col gap-3 pt-4">
          {[challenge.player1, challenge.player2].map((player) => player && (
            <div key={player.id} className="flex min-w-0 items-center gap-2.5">
              <Avatar src={player.avatarUrl} name={player.username || '?'} size={32} />
              <span dir="auto" className="min-w-0 flex-1 truncate text-sm font-medium">
                {player.username}
              </span>
              {scene.isPlaying && player.id === session?.currentTurn && (
                <span className="size-2.5 rounded-full bg-success" role="img" aria-label={localized('is playing', 'يلعب الآن')} />
              )}
            </div>
          ))}
        </CardContent>
      </Card>
      <Card>
        <CardHeader>
          <CardTitle>{t('domino.score')}</CardTitle>
        </CardHeader>
        <CardContent className="flex flex-col gap-3">
          <ScoreBars rows={dominoScores(scene, i18n)} />
        </CardContent>
      </Card>
      <Card>
        <CardHeader>
          <CardTitle>{t('domino.recentActivity')}</CardTitle>
        </CardHeader>
        <CardContent className="flex flex-col gap-2 text-sm">
          {timeline.length === 0 && <p className="text-muted-foreground">{t('domino.lastMove')}</p>}
          {timeline.slice(0, MOST_ENTRIES).map(({ id, text, moveNumber = 0 }) => (
            <p key={id} className="flex items-center justify-between gap-2">
              <span dir="auto" className="min-w-0 wrap-anywhere">
                {text}
              </span>
              {moveNumber > 0 && (
                <Badge variant="secondary" className="tabular">
                  {moveNumber}
                </Badge>
              )}
            </p>
          ))}
        </CardContent>
      </Card>
      {hasEndCard && (
        <Card>
          <CardHeader>
            <CardTitle>{t('domino.gameOver')}</CardTitle>
          </CardHeader>
          <CardContent className="flex flex-col gap-1 text-sm">
            {room.isResyncing && (
              <p role="status" className="flex items-center gap-2 text-muted-foreground">
                <Spinner /> {t('common.reconnecting')}
              </p>
            )}
            {room.moveRefusal && <p className="text-destructive-text">{roomRefusalText(room.moveRefusal, true, i18n)}</p>}
            {ending.isFinished && <Ending summary={ending} />}
          </CardContent>
        </Card>
      )}
    </div>
  )
}

function ScoreBars({ rows }: { rows: readonly DominoScoreRow[] }) {
  const { t } = useI18n()
  const [leader, second] = rows
  if (leader === undefined) return <p className="text-sm text-muted-foreground">{t('domino.score')}</p>
  const lead = second ? Math.max(0, leader.score - second.score) : 0
  return rows.slice(0, MOST_ROWS).map(({ id, label, score }) => (
    <div key={id} className="flex flex-col gap-1 text-sm">
      <p className="flex items-center justify-between gap-2">
        <span dir="auto" className="min-w-0 truncate">
          {label}
        </span>
        <span dir="ltr" className="tabular font-semibold">
          {score}
          {id === leader.id && lead > 0 && <span className="ms-1.5 text-xs text-success">+{lead}</span>}
        </span>
      </p>
      <span className="h-1.5 rounded-full bg-primary" style={{ width: `${barWidth(score, leader.score)}%` }} />
    </div>
  ))
}

/** In percent of the leader's bar, and at least 10 so that it can be seen. */
const barWidth = (score: number, best: number) => Math.min(100, Math.max(10, (score / (best || 1)) * 100))

function Ending({ summary }: { summary: DominoEndgameSummary }) {
  const { t } = useI18n()
  const { isDraw, winnerLabel, reason, winningTeamPips, lowestPips } = summary
  const pips = winningTeamPips ?? lowestPips
  return (
    <>
      <p className="font-medium">{isDraw ? t('domino.itsADraw') : winnerLabel}</p>
      {reason === 'blocked' && <p className="text-muted-foreground">{t('domino.blocked')}</p>}
      {pips !== undefined && (
        <p className="tabular text-muted-foreground">
          {t('domino.score')}: {pips}
        </p>
      )}
    </>
  )
}
